import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { record } from '../../../core/request/answer';
import { P2AuthService } from '../../core/session/p2-auth.service';
import { P2BreadcrumbService } from '../../core/state/p2-breadcrumb.service';
import { p2Session } from '../../core/state/storage-keys';
import { Form } from '../../../form-engine/form/field';
import { FormScope, MOBILE } from '../../../form-engine/form/form-scope';
import { FieldValue, isEmpty } from '../../../form-engine/form/held-value';
import { FormHolder } from '../form-screen/form-holder';
import { RuleHooks } from '../../../form-engine/rules/rule-hooks';
import { startValues, valuesBeside } from '../../../form-engine/rules/start-values';

const DEPARTMENT_LOGIN = '/ui/login?data=pvx.department.login';
/** These have one way in, and go on where they are. */
const STAYING_ROLES = ['MIS', 'MFIN'];

/** Brings a sign-in form, but for users who are signed in already. */
@Injectable()
export class LoginOpening extends FormHolder {
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly auth = inject(P2AuthService);
  private readonly trail = inject(P2BreadcrumbService);

  /** Not every way to sign in asks for the number. It stands for the way back. */
  private mobile: FieldValue;

  /** A refusal takes the number with it, and so its code. */
  protected override readonly hooks: RuleHooks = {
    onRefusal: async (message) => {
      await this.services.alert('ERROR', message, false);
      this.services.proofs.renew('renumbered');
    },
  };

  open(): void {
    const formId = this.route.snapshot.queryParamMap.get('data') ?? '';
    this.fetch(formId, (form) => {
      const isSignedIn = p2Session.get('loginInFlag') === 'true';
      if (isSignedIn && STAYING_ROLES.includes(p2Session.get('o_data_8') ?? '')) {
        void this.router.navigateByUrl('/p2-dashboard', { replaceUrl: true });
      } else if (isSignedIn && form.type === 'login') void this.changeUser();
      else {
        this.services.proofs.forgetCode();
        this.replace(formId, form);
      }
    });
  }

  protected replace(formId: string, form: Form): void {
    const before = this.form()?.scope;
    if (before && asksMobile(before)) this.mobile = before.value(MOBILE);
    const valuesOf = (scope: FormScope) => {
      const kept = keptValues(scope, before);
      if (asksMobile(scope) && !isEmpty(this.mobile)) kept[MOBILE] = this.mobile;
      const handed = { byScreen: this.handedTo(form) };
      const context = { formId, user: this.services.userRecord(), handed, kept };
      return [...valuesBeside(scope, kept), ...startValues(scope, context)];
    };
    this.bring(formId, form, { valuesOf });
  }

  /** Only what nobody sees is filled by the screen before. */
  private handedTo({ onload, fields }: Form): Record<string, unknown> {
    if (!onload) return {};
    const data = record(record(this.location.getState())['data']);
    const hidden = fields.filter(({ type }) => type === 'hidden');
    return Object.fromEntries(hidden.map(({ id }) => [id, data[id]]));
  }

  /** The way here is still the user's after he was signed out. */
  private async changeUser(): Promise<void> {
    const trail = this.trail.breadcrumbItems();
    // Behind the screens of the next user it would sign him out, too.
    const home = this.auth.home();
    await this.router.navigateByUrl(home, { replaceUrl: true });
    await this.auth.logout(true);
    // The menu takes its time, and whoever has gone on meanwhile has chosen his way.
    if (this.router.url !== home) return;
    this.trail.restore(trail);
    await this.router.navigateByUrl(DEPARTMENT_LOGIN);
  }
}

/** Codes go to a number, whether the form has a field of its own for it or not. */
function asksMobile({ fields }: FormScope): boolean {
  return fields.some(({ field: { id, type } }) => id === MOBILE || type === 'otp' || type === 'temp_pswd');
}

/**
 * What was typed for another form must not travel with this one, but for what both want in the same way: a secret of the
 * one may be open text in the other.
 */
function keptValues(scope: FormScope, before: FormScope | undefined): Record<string, FieldValue> {
  const alike = scope.fields.filter(({ field: { id, type, hashType } }) => {
    const earlier = before?.state(id)?.field;
    return earlier?.type === type && earlier.hashType === hashType;
  });
  return Object.fromEntries(alike.map(({ field: { id } }) => [id, before?.value(id)]));
}
