/*
 * Sets up the shared code entry for one-time passwords: template and styles are the ones the
 * temporary password uses too, and `kind` says how this entry differs from it.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { Countdown } from '../../../../core/countdown/countdown.service';
import { CODE_ENTRY_PARTS, CodeEntry, CodeKind } from './code-entry';

@Component({
  selector: 'p2-otp',
  imports: CODE_ENTRY_PARTS,
  templateUrl: './code-entry.html',
  styleUrl: './code-entry.scss',
  providers: [Countdown],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2OtpComponent extends CodeEntry {
  protected readonly kind: CodeKind = {
    name: 'otp',
    label: 'OTP',
    digits: true,
    help: 'If you are still unable to receive OTP,',
  };
}
