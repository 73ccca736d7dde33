/*
 * Shows both ends of the chosen block of years and the date of the last concession. Either end
 * opens the same dialog over the blocks held by ConcessionLookups, so one chosen row sets both.
 * That row goes to BlockDetails.choose(), which also moves the latest day allowed for the last
 * date, and the date field's settings follow.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { UtilityService } from '../../../core/dates/utility.service';
import { ApplicationSession } from '../../application/application-session';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { DialogFieldComponent } from '../../application/fields/dialog-field.component';
import { BLOCK_YEARS } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { BlockDetails } from './block-details';
import { ConcessionLookups } from './concession-lookups';

/** From which block of years the concession is taken, and when the last one was. */
@Component({
  selector: 'app-block-details',
  imports: [DateFieldsComponent, DialogFieldComponent],
  template: `
    @let controls = form().controls;
    <app-dialog-field [control]="controls.blockFrom" label="FROM_YR" (opened)="openBlockYear()" />
    <app-dialog-field [control]="controls.blockTo" label="TO_YR" (opened)="openBlockYear()" />
    <app-date-fields [fields]="lastDate()" [clearable]="false" />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BlockDetailsComponent {
  private readonly session = inject(ApplicationSession);
  private readonly lookups = inject(ConcessionLookups);
  private readonly chooser = inject(RowChooser);
  private readonly dates = inject(UtilityService);

  readonly form = input.required<BlockDetails>();

  /**
   * Computed, because the limit moves with the block: one that starts on 1 January 2022 gives 31
   * December 2021 as max.
   */
  protected readonly lastDate = computed((): DateFieldSettings[] => [
    { control: this.form().controls.lastLtctakenDate, label: 'LAST_LTC_DATE', max: this.form().maxLastLtcDate() },
  ]);

  protected openBlockYear(): void {
    // The blocks are on their way: an empty dialog would say that there are none.
    if (this.lookups.isOpen('blockYears')) return;
    void this.session.act(async () => {
      const block = await this.chooser.choose(BLOCK_YEARS, this.lookups.blockYears());
      // Without a chosen row everything stays as it was. The row's texts are kept as they are; the
      // parsed start serves to work out the limit of the last date.
      if (block) this.form().choose(block, this.dates.parseStringToDate(block.bl_from_date));
    });
  }
}
