/*
 * Turns a chosen concession type into the data that hangs on it. The type's abbreviation is first
 * looked up among the travel types; with the id found there, the block years and the last date are
 * asked for side by side. The results land in signals and in the BlockDetails passed along, whose
 * last date stays disabled until its answer is in.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { map } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { text } from '../../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { ChoiceLookups } from '../../application/choice-lookups';
import { BlockYear } from '../../application/row-choice/choice-dialogs';
import { TravelService } from '../travel.service';
import { BlockDetails } from './block-details';
import { ConcessionService } from './concession.service';

/** What the type of a concession sets off. */
@Injectable()
export class ConcessionLookups extends ChoiceLookups<'type' | 'blockYears' | 'lastDate'> {
  private readonly travel = inject(TravelService);
  private readonly concessions = inject(ConcessionService);
  private readonly employee = inject(ApplicationEmployee);
  private readonly dates = inject(UtilityService);
  /**
   * Settled once for each instance, so its block lookups all ask for the same day.
   */
  private readonly today = this.dates.parseDate(new Date());

  /** As the server gave it. */
  readonly travelTypeId = signal<unknown>('');
  readonly blockYears = signal<readonly BlockYear[]>([]);
  /** What has to be sent is not known yet. A last date that can't be found out is told by the employee. */
  readonly isPending = computed(() => this.isOpen('type') || (this.isOpen('lastDate') && !this.hasFailed('lastDate')));

  typeChosen(appType: string, block: BlockDetails): void {
    // Both belong to the previous type, so they go before the new one is looked up, and the old
    // blocks with them.
    this.drop('blockYears', 'lastDate');
    this.blockYears.set([]);
    block.awaitLastDate();
    const id = this.travel.getTravelTypes('TC').pipe(
      map((types) => {
        const type = types.find(({ traveltypeabbr }) => traveltypeabbr === appType);
        // Thrown inside map(), this becomes an error of the observable and reaches ask() just as a
        // failed request would.
        if (!type) throw SOMETHING_WENT_WRONG;
        return type.traveltypeid;
      }),
    );
    this.ask('type', id, (type) => this.askFor(type, block), { toast: true, leave: 'itsText' });
  }

  private askFor(typeId: unknown, block: BlockDetails): void {
    const [employee, type] = [this.employee.id, text(typeId)];
    this.travelTypeId.set(typeId);
    this.ask(
      'blockYears',
      this.concessions.getBlockYears({ employee, type, day: this.today }),
      (years) => this.blockYears.set(years),
      { toast: true, leave: 'BLOCK_YEAR_ERROR_MSG' },
    );
    // The answer may be null or an empty list. When no date comes out of it, takeLastDate() opens
    // the field for the employee.
    this.ask('lastDate', this.concessions.getLastDates({ employee, type }), (days) =>
      block.takeLastDate(this.dates.parseStringToDate(days?.[0])),
    );
  }
}
