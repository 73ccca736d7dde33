import { InputModalityDetector } from '@angular/cdk/a11y';
import { DestroyRef, Directive, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, lastValueFrom } from 'rxjs';
import { firstInvalid } from '../../../core/inputs/first-invalid';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { Field } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';
import { INCOMPLETE } from '../../../form-engine/form/problems';

/** What the buttons of a described screen do: each kind of screen in its own way, one thing at a time. */
@Directive()
export abstract class FormFlow {
  protected readonly services = inject(P2GenericFormService);
  protected readonly destroyRef = inject(DestroyRef);
  private readonly modality = inject(InputModalityDetector);
  private readonly showFirstInvalid = firstInvalid();

  /** The button at work. */
  readonly pressed = signal<unknown>(undefined);

  /** What an action button asks for. A form that asks for a code has sent one by then. */
  abstract submit(button: Field, scope: FormScope, asksCode: boolean): Promise<void>;

  abstract isOff(button: Field, scope: FormScope, asksCode: boolean): boolean;

  // Most screens have found nothing that goes with the entries.

  /** A changed value was left, or something was chosen. */
  heed(_scope: FormScope): void {
    return;
  }

  /** The user has emptied the form. */
  emptied(): void {
    return;
  }

  /**
   * A second press changes nothing until the first one's work is done. Whatever takes the entries along waits for what the
   * services make of them, and ends with its form.
   */
  async press(button: unknown, work: () => Promise<void>, { sends = true } = {}): Promise<void> {
    if (this.pressed()) return;
    this.pressed.set(button);
    this.services.clearToast();
    const { switches } = this.services;
    try {
      if (!sends) this.leaveField();
      else if (!(await this.services.questions.areAnswered(() => this.leaveField()))) return;
      if (!this.destroyRef.destroyed && switches === this.services.switches) await work();
    } catch (failure) {
      // All else is for who mends the app.
      if (typeof failure !== 'string') throw failure;
      this.services.showToast(failure);
    } finally {
      this.pressed.set(undefined);
    }
  }

  /** Where taps don't take the focus, and after Enter, the services haven't heard yet of the field that was typed into. */
  leaveField(): void {
    const field = document.activeElement;
    if (!(field instanceof HTMLElement) || !field.matches('textarea, input:not([type=radio], [type=checkbox])')) return;
    if (this.modality.mostRecentModality !== 'keyboard') return field.blur();
    // Without a pointer the user would have to find the field again, and a list would open again with the focus.
    for (const event of ['blur', 'focus']) field.dispatchEvent(new FocusEvent(event));
  }

  /** What the screen only asks for ends with it. Then there is no answer. */
  protected whileHere<Answer>(question: Observable<Answer>): Promise<Answer | undefined> {
    return lastValueFrom(question.pipe(takeUntilDestroyed(this.destroyRef)), { defaultValue: undefined });
  }

  /** Whether the form can be sent with all that belongs to it. Each part is asked, so that each can mark what is missing. */
  protected isReady(scope: FormScope): boolean {
    const { children, proofs } = this.services;
    return [scope.valid(), children.areReady(), proofs.areGiven(), !this.lacksHiddenFile(scope)].every(Boolean);
  }

  private lacksHiddenFile(scope: FormScope): boolean {
    return scope.fields
      .filter((state) => scope.profile.wantsHiddenFiles && !scope.isDrawn(state))
      .some(({ field: { id, type, mandatory } }) => {
        return type === 'file' && mandatory && !this.services.filesOf(id).areKnown(scope);
      });
  }

  /** All that is missing is marked at once, in child records too. */
  protected tellIncomplete(scope: FormScope): void {
    const steps = this.services.children.steps().map((step) => step.scope);
    for (const tried of [scope, ...steps]) tried.isSubmitTried.set(true);
    // The toast that tells of a lost answer says why a field is empty that only a service fills.
    if (!this.services.questions.areLost) this.services.showToast(INCOMPLETE);
    this.showFirstInvalid();
  }
}
