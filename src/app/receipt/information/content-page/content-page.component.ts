import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { AppExit } from '../../../core/app-exit/app-exit.service';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { signedInUser } from '../../core/state/storage-keys';

/** What all pages of information look like: a title, a picture beside the content, and the way back. */
@Component({
  selector: 'app-content-page',
  imports: [MatButton],
  template: `
    <h1>{{ title() }}</h1>
    <div class="columns">
      <div class="side">
        <ng-content select="[side]" />
        @if (picture(); as name) {
          <img src="assets/p2-images/{{ name }}.svg" alt="" width="200" height="200" />
        }
      </div>
      <div class="content"><ng-content /></div>
    </div>
    @if (back(); as text) {
      <button matButton="outlined" type="button" (click)="goBack()">{{ text }}</button>
    }
  `,
  styleUrl: './content-page.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContentPageComponent {
  private readonly location = inject(Location);
  private readonly exit = inject(AppExit);
  private readonly home = inject(PortalHome);

  readonly title = input.required<string>();
  readonly picture = input<string>();
  /** The text of the way back; none leaves it out. */
  readonly back = input<string | undefined>('Back');
  /** "Back" leads guests to the start of the whole app, and others home. */
  readonly leadsToStart = input(false);

  protected goBack(): void {
    if (!this.leadsToStart()) this.location.back();
    else if (signedInUser()) void this.home.open();
    else this.exit.restart();
  }
}
