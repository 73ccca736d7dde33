/*
 * Edits the passengers of one journey in a bottom sheet. On opening it loads them through the
 * session handed in with the sheet's data, and show() turns them into form rows; until then
 * isLoaded stays false. save() checks the rows, has record() build the request and sends it, while
 * isSaving keeps a second save out. The sheet closes after a successful save, a failed load or a
 * save whose answer was lost; after any other failed save it stays open with its rows.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { MatButton, MatIconButton } from '@angular/material/button';
import { mdiClose } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { finalize } from 'rxjs';
import { IconComponent } from '../../../../core/icon/icon.component';
import { firstInvalid } from '../../../../core/inputs/first-invalid';
import { Raw } from '../../../../core/request/answer';
import { LostAnswer } from '../../../../core/request/lost-answer';
import { ApplicationMessages } from '../../../application/application-messages.service';
import { ApplicationSession } from '../../../application/application-session';
import { CLAIM_USER } from '../../../application/claim-actions';
import { ChoiceFieldComponent } from '../../../application/fields/choice-field.component';
import { NumberFieldComponent } from '../../../application/fields/number-field.component';
import { TextFieldComponent } from '../../../application/fields/text-field.component';
import { ClaimRows } from '../../../application/rows/claim-rows';
import { RowCardsComponent } from '../../../application/rows/row-cards.component';
import { ConcessionService, NamedRow, Passenger } from '../concession.service';

export interface PassengerDetailsData {
  /**
   * Passed in as data, so that the sheet loads and saves through its opener's session.
   */
  session: ApplicationSession;
  /** The application, as each save of passengers repeats it. */
  application: Raw;
  journeyDetailsId: string;
  relationships: readonly NamedRow[];
  employeeName: string;
}

/**
 * A function, because every field of every row needs a control of its own.
 */
const required = () => new FormControl('', { nonNullable: true, validators: Validators.required });

/** Who travels on one journey. The sheet fetches and saves them by itself. */
@Component({
  selector: 'app-passenger-details',
  imports: [
    ChoiceFieldComponent,
    IconComponent,
    MatButton,
    MatIconButton,
    NumberFieldComponent,
    RowCardsComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './passenger-details.component.html',
  styleUrl: './passenger-details.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PassengerDetailsComponent {
  private readonly concessions = inject(ConcessionService);
  private readonly messages = inject(ApplicationMessages);
  private readonly showFirstInvalid = firstInvalid();
  private readonly sheet = inject<MatBottomSheetRef<PassengerDetailsComponent>>(MatBottomSheetRef);
  protected readonly data = inject<PassengerDetailsData>(MAT_BOTTOM_SHEET_DATA);
  /**
   * Has to stay below data, as field initialisers run in the order they are written.
   */
  private readonly session = this.data.session;

  /**
   * The factory names just the typed fields; the id and deleteFlag that record() reads come from
   * ClaimRows itself.
   */
  protected readonly rows = new ClaimRows(() => ({ name: required(), age: required(), relation: required() }), 'marks');
  protected readonly isLoaded = signal(false);
  protected readonly isSaving = signal(false);
  protected readonly closeIcon = mdiClose;

  constructor() {
    const journey = { journeyDetailsId: this.data.journeyDetailsId, dscFlag: false };
    this.session
      .load(this.concessions.getPassengers(this.session.request(journey, ...CLAIM_USER)))
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: (passengers) => this.show(passengers),
        error: (failure: string) => {
          this.messages.toast({ text: failure });
          // With no list to start from, the sheet closes rather than offer an empty one, which
          // would look as if nobody travelled.
          this.close();
        },
      });
  }

  protected close(): void {
    this.sheet.dismiss();
  }

  protected save(): void {
    // A second press while the first save is under way would send the same new passengers twice.
    if (this.isSaving()) return;
    if (this.rows.invalid) {
      // Untouched fields don't show their errors yet; touched, all of them do, not just the one
      // that is brought into view.
      this.rows.markAllAsTouched();
      this.showFirstInvalid();
      return;
    }
    this.isSaving.set(true);
    // Unlike the load, this is not tied to the sheet's life, so the outcome is told even if the
    // sheet has been closed meanwhile.
    this.session
      .load(this.concessions.savePassengers(this.session.request(this.record(), ...CLAIM_USER)))
      .pipe(finalize(() => this.isSaving.set(false)))
      .subscribe({
        next: () => {
          void this.messages.alert('INFO_TITLE', 'PASSENGER_MSG');
          this.close();
        },
        error: (failure: string | LostAnswer) => {
          void this.messages.tellFailure(failure);
          // The next opening shows whether they were saved; from here they might be saved twice.
          if (failure instanceof LostAnswer) this.close();
        },
      });
  }

  /** Nobody travels yet: the employee comes first. */
  private show(passengers: Passenger[]): void {
    const { relationships, employeeName } = this.data;
    // Found by its name, as the key is the server's. If the list has no such entry the relation
    // stays empty, and the required field has to be filled before a save.
    const self = relationships.find(({ name }) => name === 'Self')?.value ?? '';
    // The suggested row has neither id nor age: it is new, and the age has to be added before it
    // can be saved.
    this.rows.fill(passengers.length ? passengers : [{ name: employeeName, relation: self }]);
    this.isLoaded.set(true);
  }

  /**
   * Repeats the application's fields around the list and some of them in each row. Stored rows
   * that were deleted are still in the list, as their deleteFlag is what tells the server.
   */
  private record(): Raw {
    const { application, journeyDetailsId } = this.data;
    const { intltcHtcApplicationId, essFlag, actionType, requestType, requestId, dscFlag } = application;
    return {
      ...application,
      journeyDetailsId,
      passengerDtlList: this.rows.getRawValue().map(({ id, name, age, relation, deleteFlag }) => ({
        passengerDtlId: id,
        intltcHtcApplicationId,
        journeyDetailsId,
        passengerName: name,
        passengerAge: age,
        relationshipId: relation,
        passengerDeleteFlag: deleteFlag,
        essFlag,
        actionType,
        requestType,
        requestId,
        dscFlag,
      })),
    };
  }
}
