import { ChangeDetectionStrategy, Component, Directive, computed, inject, viewChild } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { mdiLock } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { AmountDirective } from '../../../core/inputs/amount/amount.directive';
import { digitsOf, hasPaise } from '../../../core/inputs/digits';
import { CharacterFilter } from '../../../core/inputs/character-filter';
import { isLong } from '../../../core/inputs/locked-text';
import { PasswordVisibilityComponent } from '../../../core/inputs/password-visibility/password-visibility.component';
import { text } from '../../../core/request/answer';
import { Field, FieldType } from '../../form/field';
import { HIGH_SECURITY, MOBILE } from '../../form/form-scope';
import { isSame } from '../../form/held-value';
import { longest } from '../../form/problems';
import { FieldComponent } from '../field-component';

/** Locked, they take the lines that they need. */
const SHOWN_WHOLE: ReadonlySet<FieldType> = new Set<FieldType>(['text', 'email']);

/** What the inputs and the text area of typed fields have in common. */
@Directive({
  selector: '[typedInput]',
  host: {
    '[attr.maxlength]': 'owner.cutsAt',
    '(focus)': 'owner.enter()',
    '(input)': 'owner.edit()',
    // Password managers fill in fields that they neither enter nor leave.
    '(change)': 'owner.leave()',
    '(blur)': 'owner.leave()',
  },
})
export class TypedInputDirective extends CharacterFilter {
  protected readonly owner = inject(TypedFieldComponent);

  protected override unwanted(): RegExp | undefined {
    return this.owner.unwanted;
  }

  protected override filter(text: string): string {
    return this.owner.takesDigits ? this.owner.digitsOf(text) : super.filter(text);
  }

  protected override isUnfinished(text: string): boolean {
    return this.owner.isUnfinished(text);
  }
}

@Component({
  selector: 'app-typed-field',
  imports: [
    AmountDirective,
    FieldModule,
    IconComponent,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
    TypedInputDirective,
  ],
  templateUrl: './typed-field.component.html',
  styles: `
    textarea {
      max-height: 40vh;
      field-sizing: content;
    }

    app-icon {
      margin-inline: 12px 4px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TypedFieldComponent extends FieldComponent {
  protected readonly type = typeOf(this.field);
  protected readonly reveals = this.type === 'password' && this.scope.profile.revealsPasswords;
  protected readonly shape = computed(() =>
    SHOWN_WHOLE.has(this.type) && this.closed() && isLong(text(this.value())) ? 'textarea' : this.type,
  );
  protected readonly lockIcon = mdiLock;
  readonly takesDigits = this.type === 'tel';
  private readonly isFree = this.type === 'text' || this.type === 'textarea';
  private readonly longest = longest(this.field, this.scope.profile);
  /**
   * Where the browser cuts what is pasted. Of numbers and amounts that would count blanks and commas, too, and nobody sees
   * that a password has lost its end.
   */
  readonly cutsAt = this.isFree ? this.longest : undefined;
  readonly unwanted = this.findUnwanted();
  private readonly filter = viewChild(TypedInputDirective);
  protected readonly refusal = computed(() => this.filter()?.refusal() ?? '');

  private entered = this.value();

  isUnfinished(text: string): boolean {
    return this.takesDigits && hasPaise(text, this.longest);
  }

  digitsOf(text: string): string {
    return digitsOf(text, this.longest);
  }

  enter(): void {
    this.entered = this.value();
  }

  edit(): void {
    this.rules.changed(this.field.id);
  }

  /** Who only passes through changes nothing: lists that follow the field keep what was chosen in them. */
  leave(): void {
    if (isSame(this.value(), this.entered)) return;
    this.entered = this.value();
    this.rules.left(this.field.id);
    this.commit();
  }

  private findUnwanted(): RegExp | undefined {
    const { removesUnwanted } = this.scope.profile;
    const isCleaned = removesUnwanted === 'always' || (removesUnwanted === 'sanitized' && this.field.sanitized);
    return this.isFree && isCleaned ? this.services.unwanted : undefined;
  }
}

/** Some ids say more of a field than its description does. */
function typeOf({ id, type }: Field): FieldType {
  if (id === HIGH_SECURITY) return 'password';
  return id === MOBILE && type === 'text' ? 'tel' : type;
}
