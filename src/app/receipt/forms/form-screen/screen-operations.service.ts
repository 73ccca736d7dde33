/*
 * Carries out what a control's operation name asks for, as far as the screen's profile offers it.
 * `call` looks the name up in a table: some entries leave the page or end the session, while those
 * for radio buttons and toggles read an action such as `ui@someForm` and have the form holder stay
 * or switch.
 */
import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ConfigService } from '../../../core/portals/config.service';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { PortalExit } from '../../shell/portal-exit.service';
import { PortalShell } from '../../shell/portal-shell';
import { OperationCall } from '../../../form-engine/fields/field-place';
import { FORM_PROFILE, ScreenOperation } from '../../../form-engine/form/form-profile';
import { FormFlow } from '../actions/form-flow';
import { FormHolder } from './form-holder';

/** Leads to another form in this one's place. */
const SWITCH = 'ui';

/** What the servers can have a control do by naming it. */
@Injectable()
export class ScreenOperations {
  private readonly opening = inject(FormHolder);
  private readonly flow = inject(FormFlow);
  private readonly shell = inject(PortalShell);
  private readonly exit = inject(PortalExit);
  private readonly home = inject(PortalHome);
  private readonly portals = inject(ConfigService);
  private readonly browser = inject(Location);
  private readonly router = inject(Router);
  private readonly offered = inject(FORM_PROFILE).onClick;

  private readonly operations: Readonly<Record<ScreenOperation, (call: OperationCall) => unknown>> = {
    // With a single entry in the history, going back would do nothing, so the portal's home opens
    // instead.
    back: () => (history.length > 1 ? this.browser.back() : this.home.open()),
    reload: () => location.reload(),
    // A form for signing in: there is nothing to lose that would have to be asked about.
    logout: () => this.exit.endSession(),
    logoutDummy: () => this.changeUser(),
    setRadioBtn: (call) => this.switchBy(call.action, call),
    setToggleBtn: (call) => this.setToggleBtn(call),
  };

  call(call: OperationCall): void {
    if (this.offered.includes(call.operation)) void this.operations[call.operation](call);
  }

  /** Vendors leave their portal with their session. */
  private async changeUser(): Promise<void> {
    if ((await this.shell.logout()) && !this.portals.isYELT())
      await this.router.navigateByUrl('/ui?id=pvx.department.login');
  }

  /**
   * The toggle's current value picks the action: `on` when truthy, else `off`. A side without an
   * action ends in `switchBy` as an empty string, which changes nothing.
   */
  private setToggleBtn(call: OperationCall): void {
    const scope = this.opening.form()?.scope;
    const field = scope?.state(call.id)?.field;
    if (scope && field?.type === 'toggle') this.switchBy((scope.value(call.id) ? field.on : field.off)?.action, call);
  }

  /**
   * `ui@abc` splits into `ui` and `abc` and leads to form `abc`; another prefix or no id does
   * nothing. Naming the form already shown keeps it.
   */
  private switchBy(action = '', { key, undo }: OperationCall): void {
    const [prefix, formId] = action.split('@');
    if (prefix !== SWITCH || !formId) return;
    this.flow.leaveField();
    if (formId === this.opening.form()?.id) this.opening.stay();
    else this.opening.switchTo(formId, { key, undo });
  }
}
