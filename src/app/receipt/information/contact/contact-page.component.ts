/*
 * Wraps the contact details in the common content page and lets the route's `flag` parameter
 * decide about the way back.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { ContentPageComponent } from '../content-page/content-page.component';
import { P2ContactUsComponent } from './p2-contact-us.component';

/** Who was sent here in the middle of something else gets a way back. */
@Component({
  selector: 'app-contact-page',
  imports: [ContentPageComponent, P2ContactUsComponent],
  template: `
    <app-content-page title="Contact us" [back]="flag() === '0' ? 'BACK' : undefined"
      ><pavex-contact-us
    /></app-content-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactPageComponent {
  /**
   * Just the text '0' brings the button. For other values the template passes undefined, which
   * replaces the input's default 'Back' and so leaves the button out.
   */
  protected readonly flag = toSignal(inject(ActivatedRoute).paramMap.pipe(map((parameters) => parameters.get('flag'))));
}
