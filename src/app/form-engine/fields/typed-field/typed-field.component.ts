import { ChangeDetectionStrategy, Component, Directive, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { InputFilter } from '../../../core/inputs/input-filter';
import { FieldType } from '../../form/field';
import { HIGH_SECURITY } from '../../form/form-scope';
import { longest } from '../../form/problems';
import { FieldComponent } from '../field-component';

const NO_DIGIT = /\D/g;

/** What the inputs and the text area of typed fields have in common. */
@Directive({
  selector: '[typedInput]',
  hostDirectives: [HideCursorDirective],
  host: {
    '[attr.maxlength]': 'owner.longest',
    '(input)': 'owner.edited()',
    '(change)': 'owner.commit()',
    '(blur)': 'owner.wasLeft()',
  },
})
export class TypedInputDirective extends InputFilter {
  protected readonly owner = inject(TypedFieldComponent);

  protected override filter(text: string): string {
    return this.owner.unwanted ? text.replace(this.owner.unwanted, '') : text;
  }
}

@Component({
  selector: 'app-typed-field',
  imports: [FieldModule, ReactiveFormsModule, TypedInputDirective],
  templateUrl: './typed-field.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TypedFieldComponent extends FieldComponent {
  protected readonly type: FieldType = this.field.id === HIGH_SECURITY ? 'password' : this.field.type;
  readonly longest = longest(this.field, this.scope.profile);
  readonly unwanted = this.findUnwanted();

  edited(): void {
    this.rules.changed(this.field.id);
  }

  wasLeft(): void {
    this.rules.left(this.field.id);
  }

  private findUnwanted(): RegExp | undefined {
    if (this.type === 'tel') return NO_DIGIT;
    const { removesUnwanted } = this.scope.profile;
    const isFree = this.type === 'text' || this.type === 'textarea';
    const isCleaned = removesUnwanted === 'always' || (removesUnwanted === 'sanitized' && this.field.sanitized);
    return isFree && isCleaned ? this.services.unwanted : undefined;
  }
}
