import { Directive, computed, inject } from '@angular/core';
import { ErrorStateMatcher } from '@angular/material/core';
import { enabledWhile } from '../../core/inputs/control-state';
import { Field } from '../form/field';
import { FieldValue } from '../form/held-value';
import { FormServices } from '../form/form-services';
import { FieldPlace } from './field-place';
import { problemText } from './problem-text';

/** What all kinds of fields share: what they read, what is wrong, and whom they tell. */
@Directive({ host: { '[attr.data-invalid]': 'isWrong() ? "" : null' } })
export abstract class FieldComponent<Kind extends Field = Field> implements ErrorStateMatcher {
  private readonly place = inject(FieldPlace);
  protected readonly services = inject(FormServices);
  protected readonly scope = this.place.scope();
  protected readonly state = this.place.state();
  protected readonly rules = this.place.rules();

  readonly field = this.state.field as Kind;
  protected readonly control = this.scope.record.control(this.field.id);
  protected readonly value = this.scope.record.value(this.field.id);
  protected readonly closed = computed(() => this.scope.isClosed(this.state));

  protected readonly isWrong = computed(() => this.scope.problemsOf(this.field.id).length > 0);
  protected readonly showsErrors = computed(
    () => this.scope.record.left(this.field.id)() || this.scope.isSubmitTried(),
  );
  /** What is wrong, as far as the user is to read it now. */
  protected readonly errors = computed(() =>
    this.showsErrors()
      ? this.scope
          .problemsOf(this.field.id)
          .map((problem) => problemText(problem, this.field, this.scope.profile, this.services))
          .filter(Boolean)
      : [],
  );

  constructor() {
    enabledWhile(this.control, () => !this.closed());
  }

  /** For the kit's fields, which ask it whenever their view is checked. */
  isErrorState(): boolean {
    return this.isWrong() && this.showsErrors();
  }

  commit(): void {
    this.place.commit();
  }

  /** What the user chose stands in the record; now others hear of it. */
  protected chosen(): void {
    this.rules.chosen(this.field.id);
    this.commit();
  }

  /** Asks the screen for the operation that the field names, if the screen has it. */
  protected call(before: FieldValue, { key, action } = { key: '', action: '' }): void {
    const operation = this.scope.profile.onClick.find((name) => name === this.field.onClick);
    const undo = () => {
      this.control.setValue(before);
      this.chosen();
    };
    if (operation) this.place.call({ operation, id: this.field.id, key, action, undo });
  }
}
