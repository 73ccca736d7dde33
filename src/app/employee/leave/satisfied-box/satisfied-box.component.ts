/*
 * Draws one tick box for an item and warns when a required item is not vouched for. The box does
 * not change the item: it emits the tick, and the parent has to write satisfiedVal back, from
 * which the checked state and the warning then follow.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { MatCheckbox } from '@angular/material/checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { LeaveState } from '../leave-state';
import { LeaveCheckItem } from '../records/choices';

/** An authority vouches for a document or declaration. Needed for an approval only. */
@Component({
  selector: 'app-satisfied-box',
  imports: [MatCheckbox, TranslatePipe],
  template: `
    <mat-checkbox
      [checked]="!!item().satisfiedVal"
      [disabled]="state.satisfiedDisabled()"
      (change)="tick($event.checked)"
      >Satisfied</mat-checkbox
    >
    @if (isMissing()) {
      <p class="fault" role="alert">{{ 'ERROR_APPROVE_REQUIRED' | translate }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      padding-inline-start: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SatisfiedBoxComponent {
  protected readonly state = inject(LeaveState);
  readonly item = input.required<LeaveCheckItem>();
  readonly changed = output<boolean>();

  private readonly isDirty = signal(false);
  /**
   * The warning waits for a touch of this box or for asksSatisfied in the shared state, which can
   * reveal it without a touch.
   */
  protected readonly isMissing = computed(
    () => (this.isDirty() || this.state.asksSatisfied()) && !!this.item().required && !this.item().satisfiedVal,
  );

  protected tick(satisfied: boolean): void {
    this.isDirty.set(true);
    this.changed.emit(satisfied);
  }
}
