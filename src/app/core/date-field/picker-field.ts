import { Directive, inject, input, output } from '@angular/core';
import { FormControl } from '@angular/forms';
import { NativeService } from '../../native/native.service';
import { controlState, isLeftEmpty } from '../inputs/control-state';
import { ConfigService } from '../portals/config.service';
import { NativePicker, Pick } from './native-picker.service';

/** What date and time fields share: the phone's picker on a device, the web view's own means elsewhere. */
@Directive()
export abstract class PickerField<Value> {
  private readonly picker = inject(NativePicker);
  /** The receipt portal draws its own calendar on phones, too. */
  protected readonly asksPhone = inject(NativeService).isDevice && !inject(ConfigService).isPavex2();

  readonly control = input.required<FormControl<Value | null>>();
  readonly label = input.required<string>();
  /** What an empty field tells. */
  readonly required = input('');
  readonly hint = input('');
  readonly hintColor = input('');
  readonly min = input<Date | null>(null);
  readonly max = input<Date | null>(null);
  /** Where the picker of an empty field starts, and that of a time always; now without one. */
  readonly start = input<Date | null>(null);

  /** The user chose a value or emptied the field. */
  readonly changed = output();

  protected readonly isMissing = isLeftEmpty(this.control);
  protected readonly isEditable = controlState(this.control, () => this.control().enabled);
  protected readonly isEmpty = controlState(this.control, () => !this.control().value);

  protected async pickNatively(pick: Pick, valueOf: (picked: Date) => Value): Promise<void> {
    if (!this.isEditable()) return;
    const picked = await this.picker.pick(pick);
    const value = picked && valueOf(picked);
    // The field may have been closed to changes while the picker was open.
    if (this.isEditable() && (value === null || this.mayTake(value))) this.take(value);
  }

  /** Refuses what was picked: the field keeps what it has. */
  protected mayTake(_value: Value): boolean {
    return true;
  }

  protected take(value: Value | null): void {
    this.control().setValue(value);
    this.control().markAsDirty();
    this.control().markAsTouched();
    this.changed.emit();
  }
}
