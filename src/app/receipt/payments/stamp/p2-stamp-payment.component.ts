import { DOCUMENT } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { P2FormLoadingComponent } from '../../core/widgets/p2-form-loading.component';

/** Hands a requisition of stamps over to the department's own payment page. */
@Component({
  selector: 'app-p2-stamp-payment',
  imports: [P2FormLoadingComponent],
  template: `<p2-form-loading />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2StampPaymentComponent {
  constructor() {
    const { location } = inject(DOCUMENT);
    const { rootUrl } = inject(ENVIRONMENT);
    inject(ActivatedRoute)
      .queryParamMap.pipe(takeUntilDestroyed())
      .subscribe((query) => {
        const id = query.get('requestId');
        // The page spells the name in its own way.
        if (id) location.replace(`${rootUrl}/PAVEX/stampPay.do?requestID=${encodeURIComponent(id)}`);
      });
  }
}
