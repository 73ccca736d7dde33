import { signal } from '@angular/core';
import { FormScope } from '../../../form/form-scope';
import { FieldValue } from '../../../form/form-record';

/** What was chosen for a file field and what became of it, also while the field is not on the screen. */
export class HeldFiles {
  readonly files = signal<readonly File[]>([]);
  /** The servers have them. */
  readonly areTaken = signal(false);
  /** What the servers wrote into the form for them. */
  readonly given = signal<ReadonlyMap<string, FieldValue> | undefined>(undefined);

  /** Nothing is left to be done about them. Some servers keep files without naming them. */
  areSettled(scope: FormScope): boolean {
    return !this.files().length || (this.given() ? this.areUploaded(scope) : this.areTaken());
  }

  /** The form names them as the servers do. */
  areUploaded(scope: FormScope): boolean {
    const given = [...(this.given() ?? [])].filter(([id]) => scope.state(id));
    return this.given() !== undefined && given.every(([id, value]) => scope.value(id) === value);
  }
}
