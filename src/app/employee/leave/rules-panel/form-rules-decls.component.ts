/*
 * Shows the rules, declarations and notes of a leave application and tells whether this panel
 * holds the form back. Ticks are written to the lists in LeaveState, from which the computed
 * values follow, while the signals for touched boxes stay here and decide just when a fault is
 * shown. The panel can thus be invalid with no message on it until markFormDirty is called or a
 * box is touched.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MatCheckbox } from '@angular/material/checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { ApplicationSession } from '../../application/application-session';
import { CountedTextComponent } from '../../application/fields/counted-text.component';
import { NotLoadedComponent } from '../../application/not-loaded/not-loaded.component';
import { LeaveLookups } from '../leave-lookups.service';
import { LeavePanel } from '../leave-panel';
import { LeaveState, withItem } from '../leave-state';
import { SatisfiedBoxComponent } from '../satisfied-box/satisfied-box.component';

/** The rules and declarations under which leave is asked for, and what authorities say about it. */
@Component({
  selector: 'app-form-rules-decls',
  imports: [CountedTextComponent, MatCheckbox, NotLoadedComponent, SatisfiedBoxComponent, TranslatePipe],
  templateUrl: './form-rules-decls.component.html',
  styleUrls: ['../leave-panel.scss', './form-rules-decls.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormRulesDeclsComponent implements LeavePanel {
  protected readonly state = inject(LeaveState);
  protected readonly session = inject(ApplicationSession);
  protected readonly lookups = inject(LeaveLookups);

  protected readonly order = this.state.form.controls.rules.controls.orderOrRecommend;
  protected readonly rulesIsDirty = signal(false);
  /** The declarations whose box was touched. */
  private readonly dirtyDeclarations = signal<ReadonlySet<string>>(new Set());

  /**
   * An empty list lacks nothing; with rules 51 and 52 both unticked this is true, and one tick
   * makes it false.
   */
  protected readonly lacksRule = computed(() => {
    const rules = this.state.leaveRules();
    return rules.length > 0 && !rules.some((rule) => rule.value);
  });
  /** What other authorities wrote. */
  protected readonly notes = computed(() =>
    this.state
      .leaveNotes()
      .filter(({ noteCreatorId }) => noteCreatorId && String(noteCreatorId) !== this.session.actor.roleId),
  );

  /**
   * A rule is wanted whatever the mode, a mandatory declaration only while the state is editable.
   * Lists that are still open block the panel, because an empty list would otherwise pass as
   * complete.
   */
  readonly isInvalid = computed(
    () =>
      this.lookups.isOpen('rules') ||
      this.lookups.isOpen('declarations') ||
      this.lacksRule() ||
      (this.state.isEditable() && this.state.leaveDeclarations().some(({ required, value }) => required && !value)),
  );

  /**
   * Marks the declarations present at this moment, so it has to be called once their list is
   * there.
   */
  markFormDirty(): void {
    this.rulesIsDirty.set(true);
    this.dirtyDeclarations.set(new Set(this.state.leaveDeclarations().map(({ id }) => id)));
  }

  protected retry(): void {
    this.lookups.retry('rules');
    this.lookups.retry('declarations');
  }

  protected onChangeRules(value: boolean, id: string): void {
    this.state.leaveRules.update((rules) => withItem(rules, id, { value }));
    this.rulesIsDirty.set(true);
  }

  protected onChangeDeclarations(value: boolean, id: string): void {
    this.state.leaveDeclarations.update((declarations) => withItem(declarations, id, { value }));
    // A new Set is needed: a signal compares by identity, so adding to the old one would notify
    // nobody.
    this.dirtyDeclarations.update((dirty) => new Set(dirty).add(id));
  }

  protected onSatisfied(satisfiedVal: boolean, id: string): void {
    this.state.leaveDeclarations.update((declarations) => withItem(declarations, id, { satisfiedVal }));
  }

  /**
   * An id that is not in the list does not count as missing.
   */
  protected isDeclarationMissing(id: string): boolean {
    const declaration = this.state.leaveDeclarations().find((one) => one.id === id);
    return !!declaration?.required && !declaration.value && this.dirtyDeclarations().has(id);
  }
}
