import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MatButtonToggleModule } from '@angular/material/button-toggle';
import { mdiAccount, mdiAccountPlus } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { onOneLine } from '../../../../core/inputs/one-line';
import { text } from '../../../../core/request/answer';
import { FieldGridComponent } from '../../../../form-engine/fields/field-grid/field-grid.component';
import { FormServices } from '../../../../form-engine/form/form-services';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { nameOf } from '../../../core/state/session-user';
import { signedInUser } from '../../../core/state/storage-keys';
import type { ListOption } from '../../../../form-engine/form/form-metadata';
import { EntryForm } from '../entry-form';
import { WizardDraft } from '../wizard-draft.service';
import { DEPOSITOR } from './depositor-fields';

type PayFor = 'self' | 'other';

const NO_STATES = 'The list of states is missing. Please try again later.';

/** Who pays, and for whom. Confirmed once for all services of the payment. */
@Component({
  selector: 'depositor-dtls',
  imports: [FieldGridComponent, IconComponent, MatButtonModule, MatButtonToggleModule],
  templateUrl: './p2-depositor-dtls.component.html',
  styleUrl: './p2-depositor-dtls.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2DepositorDtlsComponent {
  private readonly draft = inject(WizardDraft);
  private readonly dialogs = inject(P2DialogsService);
  protected readonly location = inject(Location);

  /** Undefined until they are there. */
  readonly states = input.required<readonly ListOption[] | undefined>();
  /** The number that a payer without registration has proved. */
  readonly guestNumber = input('');
  readonly next = output();

  protected readonly form = new EntryForm(DEPOSITOR, inject(FormServices));
  protected readonly payFor = signal<PayFor | undefined>(undefined);
  protected readonly icons = { self: mdiAccount, other: mdiAccountPlus };

  /** An e-mail address that looks wrong is marked, and sent all the same. */
  protected readonly isReady = computed(
    () =>
      this.form.scope.fields.every(({ field: { id } }) => id === 'email' || !this.form.scope.problemsOf(id).length) &&
      this.draft.departments().length > 0 &&
      this.draft.restricted() !== undefined,
  );

  constructor() {
    // What the payer types meanwhile must not start them again.
    effect(() => {
      if (this.states()) untracked(() => this.fillState());
    });
    effect(() => {
      if (this.guestNumber()) untracked(() => this.payForSelected('other'));
    });
  }

  protected payForSelected(choice: PayFor): void {
    const user = signedInUser() ?? {};
    const own: Record<string, unknown> = {
      ...user,
      name: nameOf(user),
      state: this.form.text('state'),
      pincode: user['pin'],
    };
    this.payFor.set(choice);
    this.form.set([
      ...DEPOSITOR.map(({ id }) => ({ id, value: choice === 'self' ? onOneLine(text(own[id])) : '' })),
      { id: 'mobile', value: this.guestNumber() || text(user.mobileNo), disabled: false },
    ]);
    // Some accounts have another kind of number: a disabled field could not say so.
    this.form.set([{ id: 'mobile', disabled: !this.form.scope.problemsOf('mobile').length }]);
    // Who pays for himself reads at once what is wrong with his profile. What is yet to be filled in for others is no fault.
    for (const { id } of DEPOSITOR) this.mark(id, choice === 'self' || id === 'mobile');
    this.fillState();
  }

  /** The payer's own state, if there is such a one. Otherwise he chooses. */
  private fillState(): void {
    const options = this.states();
    const own = this.payFor() === 'self' ? text(signedInUser()?.['stateId']) : '';
    const isKnown = options?.some(({ key }) => key === own);
    this.form.set([{ id: 'state', options, value: isKnown ? own : this.form.text('state') }]);
    const isMissing = options?.length === 0;
    this.form.scope.objection.set(isMissing ? { id: 'state', text: NO_STATES } : undefined);
    this.mark('state', isMissing || (this.payFor() === 'self' && options !== undefined));
  }

  private mark(id: string, isChecked: boolean): void {
    const control = this.form.scope.record.control(id);
    if (isChecked) control.markAsTouched();
    else control.markAsUntouched();
  }

  protected async submit(): Promise<void> {
    const isSure = await this.dialogs.infoConfirm(
      'ALERT!',
      'Please review and confirm the details entered.',
      'Once confirmed, you cannot change depositor details throughout the course of the current transaction',
      'CONFIRM',
      'CANCEL',
      { type: 'W' },
    );
    if (!isSure || this.draft.depositor()) return;
    const value = (id: string) => this.form.text(id);
    this.draft.depositor.set({
      paidFor: this.payFor() === 'self' ? 'S' : 'O',
      dDepositorName: value('name'),
      dMobileNo: value('mobile'),
      dAddress1: value('address1'),
      dAddress2: [value('address2'), this.form.choice('state'), value('pincode')].filter(Boolean).join(', '),
      dPhoneNo: value('phone'),
      dEmail: value('email'),
    });
    this.draft.add();
    this.next.emit();
  }
}
