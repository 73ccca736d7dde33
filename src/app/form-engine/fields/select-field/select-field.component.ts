import { ChangeDetectionStrategy, Component, computed, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatAutocompleteModule } from '@angular/material/autocomplete';
import { MatButtonModule } from '@angular/material/button';
import { MatOption, MatSelect } from '@angular/material/select';
import { mdiClose } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { SelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { isEmpty } from '../../form/held-value';
import { FieldComponent } from '../field-component';

/** How long the user stops typing before a long list is searched. */
const PAUSE = 600;

/** A short list drops down, a long one is searched by typing. */
@Component({
  selector: 'app-select-field',
  imports: [
    HideCursorDirective,
    IconComponent,
    MatAutocompleteModule,
    MatButtonModule,
    FieldModule,
    MatOption,
    MatSelect,
    ReactiveFormsModule,
  ],
  templateUrl: './select-field.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectFieldComponent extends FieldComponent<SelectField> {
  protected readonly clearIcon = mdiClose;
  private readonly sought = signal('');
  private pause?: ReturnType<typeof setTimeout>;

  protected readonly options = computed(() => {
    const [options, sought] = [this.state.options(), this.sought()];
    if (!this.state.searched()) return options;
    if (!sought) return options.slice(0, this.services.firstOptions);
    return options.filter(({ val }) => val.toLowerCase().includes(sought));
  });
  protected readonly clears = computed(() => {
    const { mandatory } = this.field;
    const { clearsAbove } = this.scope.profile;
    if (mandatory === undefined || isEmpty(this.value())) return false;
    return this.options().length > clearsAbove[mandatory ? 'mandatory' : 'free'];
  });

  protected readonly textOf = (option: ListOption | string | null | undefined) =>
    typeof option === 'string' ? option : (option?.val ?? '');

  protected search(): void {
    clearTimeout(this.pause);
    this.pause = setTimeout(() => {
      const typed = this.value();
      this.sought.set(typeof typed === 'string' && typed.trim() ? typed.toLowerCase() : '');
    }, PAUSE);
  }

  /** What was typed but never chosen is no value. */
  protected wasLeft(): void {
    this.rules.resetValue(this.field.id);
  }

  protected clear(event: Event): void {
    event.stopPropagation();
    this.rules.clearAutoFill(this.field.id);
    this.commit();
  }
}
