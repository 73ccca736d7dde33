import { DestroyRef, Directive, OnInit, Signal, inject } from '@angular/core';
import { FieldComponent } from '../../../../form-engine/fields/field-component';
import { Field } from '../../../../form-engine/form/field';
import { P2GenericFormService } from '../p2-generic-form.service';
import { Proof, Renewal } from '../proofs';

/** A field that settles something with the servers before the form is sent. */
@Directive()
export abstract class ProofComponent<Kind extends Field = Field> extends FieldComponent<Kind> implements Proof, OnInit {
  protected readonly screen = inject(P2GenericFormService);
  private readonly destroyRef = inject(DestroyRef);

  /** Something is still to be done. */
  protected abstract readonly isOpen: Signal<boolean>;

  ngOnInit(): void {
    if (this.scope.profile.proves === 'all') this.destroyRef.onDestroy(this.screen.proofs.enter(this));
  }

  isGiven(): boolean {
    return !this.isOpen();
  }

  abstract renew(after: Renewal): void;
}
