import { signal } from '@angular/core';
import { FormScope, Patch } from '../../../../../form-engine/form/form-scope';
import { FieldValue } from '../../../../../form-engine/form/held-value';
import { takenBack } from '../../../../../form-engine/rules/service-answer';

/** What was chosen for a file field and what became of it, also while the field is not on the screen. */
export class HeldFiles {
  readonly files = signal<readonly File[]>([]);
  /** The servers have them. */
  readonly areTaken = signal(false);
  /** The servers have others with the record that is edited. */
  readonly areStored = signal(false);
  /** What the servers wrote into the form for them. */
  readonly given = signal<ReadonlyMap<string, FieldValue> | undefined>(undefined);
  /** What all that had been before. It is right again once they are taken back. */
  private before?: { readonly values: readonly Patch[]; readonly areStored: boolean };

  constructor(private readonly id: string) {}

  /** The servers have taken them, and have said what the form is to hold now. */
  take(patches: readonly Patch[], scope: FormScope): void {
    const { record } = scope;
    const values = patches.map(({ id }) => ({ id, value: record.spelling(id) ?? scope.value(id) ?? '' }));
    this.before = { values, areStored: this.areStored() };
    scope.apply(patches);
    this.given.set(new Map(patches.map(({ id }) => [id, scope.value(id)])));
  }

  /** Other files than before are to be uploaded anew: the reference is that of the old ones. */
  replace(files: readonly File[], scope: FormScope): void {
    const outdated = new Set(takenBack(this.given() ?? new Map(), scope).map(({ id }) => id));
    scope.apply((this.before?.values ?? []).filter(({ id }) => outdated.has(id)));
    if (outdated.has(this.id)) this.areStored.set(this.before!.areStored);
    this.before = undefined;
    this.files.set(files);
    this.areTaken.set(false);
    this.given.set(undefined);
  }

  /** They were saved with the record: what it held before is gone for good. */
  keep(): void {
    if (this.before) this.before = { values: [], areStored: true };
  }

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
