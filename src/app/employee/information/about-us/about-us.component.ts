/*
 * Renders the framed page `about` once isOpened(), obtained from showOpeningLoader() at
 * construction, is true; until then the template renders nothing.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FramedPageComponent } from '../framed-page/framed-page.component';
import { showOpeningLoader } from '../opening-loader';

@Component({
  selector: 'app-about-us',
  imports: [FramedPageComponent],
  template: `
    @if (isOpened()) {
      <app-framed-page class="page" page="about" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AboutUsComponent {
  protected readonly isOpened = showOpeningLoader();
}
