/*
 * Lets a template write a move of the employee history as a tuple, which a click unpacks into a
 * push or a reset.
 */
import { Directive, inject, input } from '@angular/core';
import { CustomRouteService } from './custom-route.service';

export type CustomRouterLink =
  | readonly [path: string]
  | readonly [path: string, mode: 'push', replace?: boolean]
  | readonly [path: string, mode: 'reset', anchor?: string];

/** Moves the employee history on a click. */
@Directive({ selector: '[customRouterLink]', host: { '(click)': 'navigate()' } })
export class CustomRouterDirective {
  private readonly routes = inject(CustomRouteService);

  readonly customRouterLink = input<CustomRouterLink>();

  navigate(): void {
    // Without a mode it is a push: ['/login'] becomes push('/login', false). An unset input or an
    // empty path does nothing.
    const [path, mode = 'push', argument] = this.customRouterLink() ?? [];
    if (!path) return;
    if (mode === 'reset') this.routes.reset(path, argument as string | undefined);
    else this.routes.push(path, argument === true);
  }
}
