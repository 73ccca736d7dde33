import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FramedPageComponent } from '../framed-page/framed-page.component';
import { showOpeningLoader } from '../opening-loader';

@Component({
  selector: 'app-contact-us',
  imports: [FramedPageComponent],
  template: `
    @if (isOpened()) {
      <app-framed-page class="page" page="contact" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactUsComponent {
  protected readonly isOpened = showOpeningLoader();
}
