import { Route } from '@angular/router';

export type Loader = NonNullable<Route['loadComponent']>;

/** The label is the screen's crumb in the receipt portal's breadcrumb trail. */
export function screen(path: string, label: string | undefined, loadComponent: Loader): Route {
  return { path, loadComponent, data: label ? { label } : {} };
}

/** A screen that the server describes. The query says which. */
export function described(path: string, loadComponent: Loader): Route {
  return { path, loadComponent, data: { isNamedByQuery: true } };
}
