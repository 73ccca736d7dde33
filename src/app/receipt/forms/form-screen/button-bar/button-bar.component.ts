/*
 * Sorts a form's shown buttons and code fields into what the bar offers, and passes each press on.
 * Submitting, sending a code and resetting all run through the press of the one form flow, while
 * going back calls the screen operation directly. The lists derive from the shown fields, so a
 * field that is no longer shown drops out of them. While a form shows code fields and none of them
 * counts as sent, its actions are not offered.
 */
import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiRefresh } from '@mdi/js';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { IconComponent } from '../../../../core/icon/icon.component';
import { CodeField, CodeRequest } from '../../actions/code-request.service';
import { FormFlow } from '../../actions/form-flow';
import { Field } from '../../../../form-engine/form/field';
import { ScreenOperation } from '../../../../form-engine/form/form-profile';
import { FormReset } from '../form-reset.service';
import { OpenForm } from '../open-form';
import { P2GenericFormService } from '../p2-generic-form.service';
import { ScreenOperations } from '../screen-operations.service';

/** What can be done with a filled form. One that asks for a code offers to send it first. */
@Component({
  selector: 'app-button-bar',
  imports: [IconComponent, MatButtonModule, UpperCasePipe],
  templateUrl: './button-bar.component.html',
  styleUrl: './button-bar.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ButtonBarComponent {
  readonly form = input.required<OpenForm>();

  private readonly flow = inject(FormFlow);
  private readonly requests = inject(CodeRequest);
  private readonly resetting = inject(FormReset);
  private readonly operations = inject(ScreenOperations);
  private readonly sent = inject(P2GenericFormService).proofs.codes;

  protected readonly isMobile = inject(ENVIRONMENT).isMobileApp;
  protected readonly refreshIcon = mdiRefresh;
  protected readonly pressed = this.flow.pressed;

  private readonly shown = computed(() =>
    this.form()
      .scope.shownFields()
      .map(({ field }) => field),
  );
  /**
   * On a form that signs in, fields of type 'reset' are left out of the buttons; one of type
   * 'button' stays, whatever its id.
   */
  protected readonly signsIn = computed(() => this.form().scope.profile.signsIn);
  /** What leads on comes last, as everywhere. */
  protected readonly buttons = computed(() =>
    this.shown()
      .filter(({ type }) => type === 'button' || (type === 'reset' && !this.signsIn()))
      .sort((one, other) => Number(this.leads(one)) - Number(this.leads(other))),
  );
  private readonly codes = computed(() => this.shown().filter(isCode));
  /**
   * What was sent is kept by type, not by field, so two fields of one type count as sent together.
   */
  protected readonly codesToSend = computed(() => this.codes().filter(({ type }) => !this.sent[type].isSent()));
  /**
   * One sent code is enough: with two code fields, 2 < 2 is false at first, and 1 < 2 is true
   * after the first is sent. Without code fields the actions are offered at once.
   */
  protected readonly offersActions = computed(
    () => !this.codes().length || this.codesToSend().length < this.codes().length,
  );

  /**
   * Counts as 1 in the sort and the others as 0, which puts back and reset first. The sort is
   * stable, so within both groups the form's own order remains.
   */
  private leads(field: Field): boolean {
    return this.isAction(field) && !this.isReset(field);
  }

  /**
   * Goes by the id alone, so a field of type 'reset' with another id passes here too; leads
   * therefore also asks isReset.
   */
  protected isAction({ id }: Field): boolean {
    return id !== 'btnBack' && id !== 'btnReset';
  }

  /**
   * The id outweighs the type: btnBack is no reset even when its type says so, and btnReset is one
   * whatever its type.
   */
  protected isReset({ id, type }: Field): boolean {
    return id === 'btnReset' || (type === 'reset' && id !== 'btnBack');
  }

  protected isOff(field: Field): boolean {
    // The last argument tells whether the form shows code fields at all, sent or not; run hands
    // the same to submit.
    return this.flow.isOff(field, this.form().scope, this.codes().length > 0);
  }

  protected run(field: Field): void {
    void this.flow.press(field, async () => {
      // What was answered meanwhile may have locked it.
      if (!this.isOff(field)) await this.flow.submit(field, this.form().scope, this.codes().length > 0);
    });
  }

  protected sendCode(field: CodeField): void {
    void this.flow.press(field, () => this.requests.send(field, this.form().scope));
  }

  protected reset(field: Field): void {
    void this.flow.press(field, () => this.resetting.ask(this.form()), { sends: false });
  }

  protected goBack({ id, onClick }: Field): void {
    // The cast checks nothing at run time, so the field's onClick must already name a screen
    // operation.
    this.operations.call({ operation: onClick as ScreenOperation, id, key: '', action: '' });
  }
}

function isCode(field: Field): field is CodeField {
  return field.type === 'otp' || field.type === 'temp_pswd';
}
