import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FramedPageComponent } from '../framed-page/framed-page.component';
import { showOpeningLoader } from '../opening-loader';

@Component({
  selector: 'app-terms',
  imports: [FramedPageComponent],
  template: `<app-framed-page class="page" page="terms" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TermsComponent {
  constructor() {
    showOpeningLoader();
  }
}
