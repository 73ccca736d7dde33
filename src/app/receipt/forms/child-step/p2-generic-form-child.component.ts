/*
 * Presents one child record of a form: its shown fields are split into buttons and code fields,
 * and the user can step to the neighbouring records. The order of the records and the open one
 * live in the children shared through the form service. The panel derives its place from that list
 * and asks it to move, so it keeps no position of its own.
 */
import { Location, UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, InjectionToken, Type, computed, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { FIELD_KINDS } from '../../../form-engine/fields/field-kinds';
import { FieldGridComponent } from '../../../form-engine/fields/field-grid/field-grid.component';
import { CHILD_KINDS } from '../form-screen/kinds/answer-kinds';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { ChildStep } from './child-step';

/** One child record, as it is filled in. */
@Component({
  selector: 'app-p2-generic-form-child',
  imports: [FieldGridComponent, MatButton, UpperCasePipe],
  templateUrl: './p2-generic-form-child.component.html',
  styleUrl: './p2-generic-form-child.component.scss',
  providers: [{ provide: FIELD_KINDS, useValue: CHILD_KINDS }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormChildComponent {
  readonly step = input.required<ChildStep>();

  private readonly location = inject(Location);
  protected readonly children = inject(P2GenericFormService).children;
  private readonly place = computed(() => this.children.steps().indexOf(this.step()));
  protected readonly hasPrevious = computed(() => !this.children.isUniform() && this.place() > 0);
  /**
   * With three steps of different kinds, place 1 has both neighbours, while place 2 has no next
   * because 2 < 2 is false.
   */
  protected readonly hasNext = computed(
    () => !this.children.isUniform() && this.place() < this.children.steps().length - 1,
  );

  private readonly shown = computed(() =>
    this.step()
      .scope.shownFields()
      .map(({ field }) => field),
  );
  protected readonly buttons = computed(() => this.shown().filter(({ type }) => type === 'button' || type === 'reset'));
  protected readonly codes = computed(() => this.shown().filter(({ type }) => type === 'otp' || type === 'temp_pswd'));

  /**
   * Call it only while hasNext holds: go checks no bounds, and past the end it would set the open
   * step to undefined, leaving no panel open.
   */
  protected nextStep(): void {
    this.children.go(this.step(), 1);
  }

  /**
   * Needs hasPrevious for the same reason: from place 0 the index would be -1, which finds no
   * step.
   */
  protected previousStep(): void {
    this.children.go(this.step(), -1);
  }

  protected run(operation: string): void {
    if (operation === 'back') this.location.back();
  }
}

/** What an accordion draws in its panels. */
export const STEP_COMPONENT = new InjectionToken<Type<P2GenericFormChildComponent>>('STEP_COMPONENT', {
  factory: () => P2GenericFormChildComponent,
});
