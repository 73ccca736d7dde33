import { signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { subDays } from 'date-fns';
import { BlockYear } from '../../application/row-choice/choice-dialogs';

const text = (...validators: (typeof Validators.required)[]) => new FormControl('', { nonNullable: true, validators });

const controls = () => ({
  /** As the server gave it. */
  blockYrId: new FormControl<unknown>('', { nonNullable: true }),
  /** As the server writes them. */
  blockFrom: text(Validators.required),
  blockTo: text(Validators.required),
  lastLtctakenDate: new FormControl<Date | null>({ value: null, disabled: true }),
});

/** The block of years that a concession is taken from, and the last one taken: known to the server, or told. */
export class BlockDetails extends FormGroup<ReturnType<typeof controls>> {
  private readonly latest = signal<Date | null>(null);
  /** The last concession was taken before the chosen block. */
  readonly maxLastLtcDate = this.latest.asReadonly();

  constructor() {
    super(controls());
  }

  choose({ int_ta_da_block_year_id, bl_from_date, bl_to_date }: BlockYear, start: Date | null): void {
    const { lastLtctakenDate } = this.controls;
    this.patchValue({ blockYrId: int_ta_da_block_year_id, blockFrom: bl_from_date, blockTo: bl_to_date });
    this.controls.blockYrId.markAsDirty();
    this.latest.set(start && subDays(start, 1));
    if (lastLtctakenDate.enabled) lastLtctakenDate.reset();
  }

  /** The server is asked for the last date: nobody should tell it meanwhile. */
  awaitLastDate(): void {
    this.controls.lastLtctakenDate.disable();
  }

  /** What an application has been stored with stays. */
  takeLastDate(known: Date | null): void {
    const { lastLtctakenDate } = this.controls;
    if (!known) lastLtctakenDate.enable();
    else if (!lastLtctakenDate.value) lastLtctakenDate.setValue(known);
  }
}
