import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  Injector,
  afterNextRender,
  computed,
  inject,
} from '@angular/core';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { MatAutocomplete, MatAutocompleteModule } from '@angular/material/autocomplete';
import { MatIconButton } from '@angular/material/button';
import { MatSelect } from '@angular/material/select';
import { mdiClose } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { keepInSight } from '../../../core/inputs/keyboard-up';
import { isLong } from '../../../core/inputs/locked-text';
import { text } from '../../../core/request/answer';
import { SelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { bare, isEmpty, isOption } from '../../form/held-value';
import { FieldComponent } from '../field-component';
import { LongList } from '../long-list';
import { LostListComponent } from '../lost-list/lost-list.component';

/** How long the user stops typing before a long list is searched. */
const PAUSE = 600;

/** A short list drops down, a long one is searched by typing. */
@Component({
  selector: 'app-select-field',
  imports: [
    FieldModule,
    IconComponent,
    LostListComponent,
    MatAutocompleteModule,
    MatIconButton,
    MatSelect,
    ReactiveFormsModule,
  ],
  templateUrl: './select-field.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectFieldComponent extends FieldComponent<SelectField> {
  protected readonly clearIcon = mdiClose;
  protected readonly required = Validators.required;
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  /** What a list that has come late empties under the user's hands seeks nothing any more. */
  private readonly isTyped = computed(() => typeof this.value() === 'string' && this.value() !== '');
  protected readonly list = new LongList(this.state.options, this.services.firstOptions, this.isTyped);
  private pause?: ReturnType<typeof setTimeout>;
  private entered = this.value();

  protected readonly textOf = (value: unknown) => (isOption(value) ? value.val : '');

  protected readonly shape = computed(() => {
    if (!this.state.searched()) return 'list';
    return this.closed() && isLong(this.textOf(this.value())) ? 'text' : 'search';
  });

  protected readonly canClear = computed(() => {
    const { mandatory } = this.field;
    if (isEmpty(this.value()) || mandatory === undefined || this.closed() || this.scope.editing() !== 'open')
      return false;
    // What is open to changes only in a stored record's own way is changed, not emptied.
    if (mandatory && !this.state.searched() && this.state.readonly() === 'E') return false;
    return this.state.options().length > this.scope.profile.clearsAbove[mandatory ? 'mandatory' : 'free'];
  });

  /** Of a short list. What stands can be seen, also if the list lacks it. */
  protected readonly options = computed<readonly ListOption[]>(() => {
    const options = this.state.options();
    const chosen = text(this.value());
    if (!chosen || options.some(({ key }) => key === chosen)) return options;
    // Nothing was stored here, and a default has no text before its list.
    const isDefault = !this.scope.profile.start.includes('stored') && chosen === this.field.defaultValue;
    return isDefault && !options.length ? options : [bare(chosen), ...options];
  });

  /** Whoever presses an option, or scrolls to it, is still in the field: the list must stay as it is meanwhile. */
  protected open(list: MatAutocomplete, input: HTMLInputElement): void {
    // The panel is known once it has been drawn.
    const read = () => {
      const panel = list.panel?.nativeElement as HTMLElement | undefined;
      if (!panel) return;
      this.list.growIn(list);
      panel.onmousedown = (press) => {
        press.preventDefault();
        clearTimeout(this.pause);
      };
      panel.onmouseup = () => this.search();
    };
    afterNextRender({ read }, { injector: this.injector });
    keepInSight(input, this.destroyRef);
  }

  protected enter(): void {
    this.entered = this.value();
    this.list.seek('');
  }

  protected edit(): void {
    this.rules.changed(this.field.id);
    this.search();
  }

  protected search(): void {
    clearTimeout(this.pause);
    this.pause = setTimeout(() => this.list.seek(this.value()), PAUSE);
  }

  /** What was typed but never chosen is no value, and the option that stood there before is gone with its dependents. */
  protected leave(): void {
    if (isOption(this.value())) return;
    clearTimeout(this.pause);
    if (isOption(this.entered)) this.clear();
    else this.rules.resetValue(this.field.id);
  }

  protected override chosen(): void {
    clearTimeout(this.pause);
    this.enter();
    super.chosen();
  }

  protected clear(press?: Event): void {
    // It would open the list.
    press?.stopPropagation();
    this.rules.clearAutoFill(this.field.id);
    this.enter();
    this.commit();
  }
}
