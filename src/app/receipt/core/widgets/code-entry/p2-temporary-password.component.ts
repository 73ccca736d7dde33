/*
 * Gives the shared code entry a second `kind`, one that isn't marked as digits. Its name is the
 * other `CodeName`, by which `P2OtpService` keeps entries and waiting messages apart.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Countdown } from '../../../../core/countdown/countdown.service';
import { CODE_ENTRY_PARTS, CodeEntry, CodeKind } from './code-entry';

@Component({
  selector: 'app-temporary-password',
  imports: CODE_ENTRY_PARTS,
  templateUrl: './code-entry.html',
  styleUrl: './code-entry.scss',
  providers: [Countdown],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2TemporaryPasswordComponent extends CodeEntry {
  protected readonly kind: CodeKind = {
    name: 'temp_pswd',
    label: 'Temporary Password',
    digits: false,
    help: 'If You are unable to receive OTP,Please',
  };
}
