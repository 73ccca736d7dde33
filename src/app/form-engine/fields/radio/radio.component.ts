import { ChangeDetectionStrategy, Component, Injector, afterNextRender, computed, inject } from '@angular/core';
import { MatRadioButton, MatRadioChange, MatRadioGroup } from '@angular/material/radio';
import { text } from '../../../core/request/answer';
import { RadioChoice, RadioField } from '../../form/field';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-radio-field',
  imports: [MatRadioButton, MatRadioGroup],
  templateUrl: './radio.component.html',
  styleUrl: './radio.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RadioComponent extends FieldComponent<RadioField> {
  private readonly injector = inject(Injector);
  /** Servers write keys as numbers, too. */
  protected readonly key = computed(() => text(this.value()));
  protected readonly isInert = this.scope.profile.inert.includes('radio');

  protected choose({ value }: MatRadioChange, group: MatRadioGroup): void {
    const before = this.value();
    if (this.scope.profile.radioFollowsForm) {
      // Only a drawn choice can be taken back: the kit compares with what it drew last.
      afterNextRender({ write: () => (group.value = this.key()) }, { injector: this.injector });
    } else {
      this.control.setValue(value);
      this.chosen();
    }
    const choice = this.field.choices.find(({ key }) => key === value);
    if (choice) this.call(before, choice);
  }

  /** What stands already is no change. It may still lead somewhere, such as to the form that the choice names. */
  protected pressAgain({ target }: Event, choice: RadioChoice): void {
    // A press on the text is followed by one on the button.
    if (target instanceof HTMLInputElement && choice.key === this.key()) this.call(this.value(), choice);
  }

  protected leave({ currentTarget, relatedTarget }: FocusEvent): void {
    const isInside = relatedTarget instanceof Node && (currentTarget as Node).contains(relatedTarget);
    if (!isInside) this.control.markAsTouched();
  }
}
