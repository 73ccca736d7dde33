/*
 * Lays out the rows of a claim's journeys as cards and gives each card what it needs from its
 * neighbour. The arrival dates of the shown rows are gathered in one list, and a card takes the
 * entry before its own as its earliest departure. Settings come from the rows object itself, while
 * places and modes are handed through from the parent.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, TemplateRef, contentChild, input } from '@angular/core';
import { controlState } from '../../../core/inputs/control-state';
import { ChoiceOption } from '../../application/fields/choice-field.component';
import { RowCardsComponent, RowContext } from '../../application/rows/row-cards.component';
import { JourneyComponent } from './journey.component';
import { Journey, Journeys } from './journeys';

/** The journeys of a claim, one after the other. A template inside the element stands below each one's fields. */
@Component({
  selector: 'app-journey-details',
  imports: [JourneyComponent, NgTemplateOutlet, RowCardsComponent],
  template: `
    <app-row-cards keepsOne [rows]="journeys()" [most]="journeys().settings.mostRows" label="JOURNEY_DETAILS">
      <ng-template let-journey let-index="index">
        <app-journey
          [journey]="journey"
          [settings]="journeys().settings"
          [earliest]="arrivals()[index - 1] ?? null"
          [places]="places()"
          [modes]="modes()"
        />
        @if (more(); as template) {
          <ng-container *ngTemplateOutlet="template; context: { $implicit: journey, index }" />
        }
      </ng-template>
    </app-row-cards>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JourneyDetailsComponent {
  readonly journeys = input.required<Journeys>();
  /** Countries to choose from; without them places are typed. */
  readonly places = input<readonly ChoiceOption[]>();
  readonly modes = input<readonly ChoiceOption[]>([]);

  /**
   * Set if the parent puts a template inside the element. It is rendered once per card, with the
   * journey and its index as context.
   */
  protected readonly more = contentChild(TemplateRef<RowContext<Journey>>);
  /**
   * Positions here have to match those of the cards. The card at index 2 reads entry 1; the first
   * reads entry -1, which is undefined and becomes null, meaning no limit.
   */
  protected readonly arrivals = controlState(this.journeys, () =>
    this.journeys()
      .shown()
      .map((journey) => journey.controls.journeyDestDate.value),
  );
}
