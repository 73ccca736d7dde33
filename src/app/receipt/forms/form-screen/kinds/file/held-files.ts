import { signal } from '@angular/core';
import { FormScope } from '../../../../../form-engine/form/form-scope';
import { FieldValue } from '../../../../../form-engine/form/held-value';

/** What was chosen for a file field and what became of it, also while the field is not on the screen. */
export class HeldFiles {
  readonly files = signal<readonly File[]>([]);
  /** The servers have them. */
  readonly areTaken = signal(false);
  /** The servers have others with the record that is edited. */
  readonly areStored = signal(false);
  /** What the servers wrote into the form for them. */
  readonly given = signal<ReadonlyMap<string, FieldValue> | undefined>(undefined);

  constructor(private readonly id: string) {}

  /** Whether a form can be sent that needs them. */
  suffice(scope: FormScope): boolean {
    const isTrusted = scope.profile.trustsUploads && (this.areStored() || this.files().length > 0);
    return isTrusted ? this.areSettled(scope) : this.areUploaded(scope);
  }

  /** The servers have had them, whatever the form makes of it now. */
  areKnown({ profile }: FormScope): boolean {
    return this.given() !== undefined || (profile.trustsUploads && (this.areTaken() || this.areStored()));
  }

  /** Nothing is left to be done about them. Some servers keep files without naming them. */
  areSettled(scope: FormScope): boolean {
    return !this.files().length || (this.given() ? this.areUploaded(scope) : this.areTaken());
  }

  /** The form names them as the servers do. What those knew besides, the user or another upload may change. */
  areUploaded(scope: FormScope): boolean {
    const given = this.given();
    if (!given) return false;
    const naming = given.has(this.id) ? [this.id] : [...given.keys()];
    return naming.every((id) => !scope.state(id) || scope.value(id) === given.get(id));
  }
}
