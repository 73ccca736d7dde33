import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { FormControl } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { Countdown } from '../../../core/countdown/countdown.service';
import { MinuteSecondsPipe } from '../../../core/inputs/minute-seconds.pipe';
import { AccountActions } from '../account-actions.service';
import { AccountFieldComponent } from '../account-field/account-field.component';
import { ACCOUNT_FIELDS, AccountField } from '../account-fields';

/** The field of a code from a text message. Once the screen's `Countdown` has run out, another can be asked for. */
@Component({
  selector: 'app-typed-code',
  imports: [AccountFieldComponent, MatButton, MinuteSecondsPipe, TranslatePipe],
  template: `
    <app-account-field [field]="field()" [control]="control()" />
    <div class="next-code">
      @if (countdown.timeLeft(); as seconds) {
        <span role="timer">{{ seconds | minuteSeconds }}</span>
      } @else {
        @if (wording()?.question; as question) {
          <span>{{ question | translate }}</span>
        }
        <button matButton type="button" (click)="askAgain()">{{ wording()?.link ?? '' | translate }}</button>
      }
    </div>
  `,
  styleUrl: './typed-code.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TypedCodeComponent {
  protected readonly countdown = inject(Countdown);
  private readonly actions = inject(AccountActions);

  readonly field = input.required<'code' | 'temporaryMpin'>();
  readonly control = input.required<FormControl<string>>();
  readonly resend = output();

  protected readonly wording = computed((): AccountField['resend'] => ACCOUNT_FIELDS[this.field()].resend);

  protected askAgain(): void {
    // Nothing would be asked for while the code is being checked.
    if (this.actions.busy()) return;
    // A code that is on its way ends the earlier one, even if the answer is lost.
    this.control().reset();
    this.resend.emit();
  }
}
