import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Countdown } from '../../core/countdown/countdown.service';
import { CODE_ENTRY_PARTS } from '../../receipt/core/widgets/code-entry/code-entry';
import { P2OtpComponent } from '../../receipt/core/widgets/code-entry/p2-otp.component';

/** The receipt portal's entry under the vendor portal's name. */
@Component({
  selector: 'yelt-otp',
  imports: CODE_ENTRY_PARTS,
  templateUrl: '../../receipt/core/widgets/code-entry/code-entry.html',
  styleUrl: '../../receipt/core/widgets/code-entry/code-entry.scss',
  providers: [Countdown],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltOtpComponent extends P2OtpComponent {}
