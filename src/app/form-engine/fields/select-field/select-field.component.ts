import { ChangeDetectionStrategy, Component, computed, linkedSignal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatAutocompleteModule } from '@angular/material/autocomplete';
import { MatIconButton } from '@angular/material/button';
import { MatSelect } from '@angular/material/select';
import { mdiClose } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { text } from '../../../core/request/answer';
import { SelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { bare, isEmpty, isOption } from '../../form/held-value';
import { FieldComponent } from '../field-component';

/** How long the user stops typing before a long list is searched. */
const PAUSE = 600;

/** A short list drops down, a long one is searched by typing. */
@Component({
  selector: 'app-select-field',
  imports: [
    FieldModule,
    HideCursorDirective,
    IconComponent,
    MatAutocompleteModule,
    MatIconButton,
    MatSelect,
    ReactiveFormsModule,
  ],
  templateUrl: './select-field.component.html',
  styleUrl: './select-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectFieldComponent extends FieldComponent<SelectField> {
  protected readonly clearIcon = mdiClose;
  /** What the list is narrowed to. Other options start whole. */
  private readonly sought = linkedSignal({ source: this.state.options, computation: () => '' });
  private pause?: ReturnType<typeof setTimeout>;
  private entered = this.value();

  protected readonly options = computed(() => {
    const options = this.state.options();
    if (!this.state.searched()) return this.withStanding(options);
    const sought = this.sought();
    return sought
      ? options.filter(({ val }) => val.toLowerCase().includes(sought))
      : options.slice(0, this.services.firstOptions);
  });

  protected readonly canClear = computed(() => {
    const { mandatory } = this.field;
    if (isEmpty(this.value()) || mandatory === undefined || this.closed() || this.scope.editing() !== 'open')
      return false;
    // What is open to changes only in a stored record's own way is changed, not emptied.
    if (mandatory && !this.state.searched() && this.state.readonly() === 'E') return false;
    return this.options().length > this.scope.profile.clearsAbove[mandatory ? 'mandatory' : 'free'];
  });

  /** What stands can be seen, also in a list that lacks it or means another option by its key. */
  private withStanding(options: readonly ListOption[]): readonly ListOption[] {
    const chosen = text(this.value());
    if (!chosen) return options;
    const same = options.find(({ key }) => key === chosen);
    const held = this.state.standing();
    const standing = held?.key === chosen ? held : (same ?? bare(chosen));
    return same?.val === standing.val ? options : [standing, ...options.filter((option) => option !== same)];
  }

  protected readonly textOf = (value: unknown) => (isOption(value) ? value.val : '');

  protected enter(): void {
    this.entered = this.value();
  }

  protected search(): void {
    clearTimeout(this.pause);
    this.pause = setTimeout(() => {
      const typed = this.value();
      this.sought.set(typeof typed === 'string' && typed.trim() ? typed.toLowerCase() : '');
    }, PAUSE);
  }

  /** What was typed but never chosen is no value, and the option that stood there before is gone with its dependents. */
  protected leave(): void {
    if (isOption(this.value())) return;
    clearTimeout(this.pause);
    this.sought.set('');
    if (isOption(this.entered)) this.clear();
    else this.rules.resetValue(this.field.id);
  }

  protected override chosen(): void {
    this.enter();
    super.chosen();
  }

  protected clear(press?: Event): void {
    // It would open the list.
    press?.stopPropagation();
    this.sought.set('');
    this.rules.clearAutoFill(this.field.id);
    this.enter();
    this.commit();
  }
}
