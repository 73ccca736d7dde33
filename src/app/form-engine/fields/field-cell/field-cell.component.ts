import { NgComponentOutlet, NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { ServerTextComponent } from '../../../core/markup/server-text.component';
import { ENTERED } from '../../form/field';
import { FieldState } from '../../form/field-state';
import { FormScope, HIGH_SECURITY } from '../../form/form-scope';
import { FormServices } from '../../form/form-services';
import { FieldRules } from '../../rules/field-rules';
import { FIELD_KINDS } from '../field-kinds';
import { FieldPlace, OperationCall } from '../field-place';

/** What the frame of a field on a phone has room for. */
const LONGEST_LABEL = 40;

/** The place of one field, for good: track cells by their state. */
@Component({
  selector: 'app-field-cell',
  imports: [NgComponentOutlet, NgTemplateOutlet, ServerTextComponent],
  templateUrl: './field-cell.component.html',
  styleUrl: './field-cell.component.scss',
  providers: [{ provide: FieldPlace, useExisting: FieldCellComponent }],
  host: { '[class]': 'kind()?.row ?? "half"', '[attr.aria-busy]': 'isAwaited() || null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FieldCellComponent implements FieldPlace {
  readonly scope = input.required<FormScope>();
  readonly state = input.required<FieldState>();
  readonly rules = input.required<FieldRules>();

  /** A changed value was left, or something was chosen. */
  readonly committed = output();
  /** A group or a switch asks for an operation of the screen. */
  readonly called = output<OperationCall>();

  private readonly kinds = inject(FIELD_KINDS);
  private readonly services = inject(FormServices);

  /** What the server asks for as a secret is typed as one, whatever its type. */
  protected readonly kind = computed(() => {
    const { id, type } = this.state().field;
    return this.kinds[id === HIGH_SECURITY && this.scope().asksHighSecurity() ? 'password' : type];
  });
  protected readonly isAwaited = computed(() => this.scope().awaited().has(this.state().field.id));
  protected readonly component = computed(() => {
    const { type } = this.state().field;
    const { alwaysDrawn } = this.scope().profile;
    const isDrawn = alwaysDrawn.includes(type) || this.scope().isDrawn(this.state());
    return (isDrawn && this.kind()?.component) || null;
  });
  /** A field's own frame would cut it off. */
  protected readonly isLabelLong = computed(() => {
    const { label, type } = this.state().field;
    const isFramed = ENTERED.has(type) || type === 'multi_select';
    return label.length > LONGEST_LABEL && isFramed && this.component() !== null;
  });
  /** Of a list; nothing else has options. */
  protected readonly count = computed(() => {
    const { field, options } = this.state();
    if (field.countLabel === undefined) return '';
    return `${field.countLabel || this.services.text('TOTAL_COUNT')} : ${options().length}`;
  });

  commit(): void {
    this.committed.emit();
  }

  call(call: OperationCall): void {
    this.called.emit(call);
  }
}
