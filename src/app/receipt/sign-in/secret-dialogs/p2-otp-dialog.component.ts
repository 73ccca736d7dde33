import { AfterViewInit, ChangeDetectionStrategy, Component, viewChild } from '@angular/core';
import { p2Session } from '../../core/state/storage-keys';
import { P2OtpComponent } from '../../core/widgets/code-entry/p2-otp.component';
import { SecretDialogFrameComponent } from './secret-dialog-frame.component';

@Component({
  selector: 'otp-dialog',
  imports: [P2OtpComponent, SecretDialogFrameComponent],
  template: `
    <p2-secret-dialog-frame title="Verify OTP (One Time Password)" [complete]="entry.complete()">
      <p2-otp #entry />
    </p2-secret-dialog-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2OtpDialogComponent implements AfterViewInit {
  private readonly entry = viewChild.required(P2OtpComponent);

  ngAfterViewInit(): void {
    this.entry().setOtpMsg(p2Session.get('o_data_2'));
  }
}
