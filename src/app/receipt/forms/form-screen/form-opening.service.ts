import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Raw } from '../../../core/request/answer';
import { P2BreadcrumbService } from '../../core/state/p2-breadcrumb.service';
import { p2Session } from '../../core/state/storage-keys';
import { onlyReads, readAction } from '../actions/button-action';
import { FormActions } from '../actions/form-actions.service';
import { Form } from '../../../form-engine/form/field';
import { FormScope, MOBILE, Patch } from '../../../form-engine/form/form-scope';
import { HandedOver, unseenCriteria } from '../../../form-engine/form/handed-over';
import { isSecret } from '../../../form-engine/form/save-body';
import { heldValue, isSame } from '../../../form-engine/form/held-value';
import { startValues, valuesBeside } from '../../../form-engine/rules/start-values';
import { isRepeated } from '../../../form-engine/rules/value-origins';
import { Filling, FormHolder } from './form-holder';
import { isFree, valuesFromLink, valuesFromScreen } from './handed-values';
import { keptValues } from './kept-values';
import { FORBIDDEN, OpenForm } from './open-form';
import { FormSearch } from './search/form-search.service';
import { ParentSearch } from './search/parent-search.service';

/** The part of an address in which links bring values. */
const LINKED = 'onloadData';
/** Of individuals who buy stamps. */
const REGISTRATION = 'yelt.individual.registration.screen';

/** Brings the form that the address names, ready to be filled. */
@Injectable()
export class FormOpening extends FormHolder {
  private readonly actions = inject(FormActions);
  private readonly search = inject(FormSearch);
  private readonly parentSearch = inject(ParentSearch);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly location = inject(Location);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly formId = this.query.get('id') ?? '';
  /** What the address says and no form has shown yet. */
  private linked?: Raw;

  constructor() {
    super();
    // Who empties a list doesn't want to find the last search again.
    this.hooks.onCleared = () => this.search.forget();
  }

  open(): void {
    this.fetch(this.formId, (form) => {
      this.linked = valuesFromLink(this.query.get(LINKED));
      const valuesOf = (scope: FormScope) => this.firstValues(this.formId, scope, this.lastCriteria());
      const open = this.bring(this.formId, form, { handed: this.handedTo(form), valuesOf });
      this.markCrumb(form);
      this.search.enter(open);
      this.search.restore(open.scope);
      this.runOnload(open);
    });
  }

  /** A link counts for forms that do something when they open, and for tables. */
  private handedTo(form: Form): HandedOver {
    const byScreen = valuesFromScreen(this.location.getState(), form);
    if (!form.onload && form.type !== 'data-table') return { byScreen };
    return { byScreen, byLink: this.linked };
  }

  /** What both forms ask for stays as the user left it. */
  protected replace(formId: string, form: Form): void {
    const before = this.form()!.scope;
    this.linked &&= unseenCriteria(this.linked, before.form);
    const { byScreen, byLink } = this.handedTo(form);
    const left = Object.entries(byScreen).filter(([id, value]) => isLeft(before, id, value));
    const open = this.bring(formId, form, {
      handed: { byScreen: Object.fromEntries(left), byLink: byLink && unseenCriteria(byLink, form) },
      valuesOf: (scope) => [...this.firstValues(formId, scope), ...keptValues(scope, before)],
    });
    this.search.enter(open);
    this.parentSearch.drop();
  }

  private firstValues(formId: string, scope: FormScope, criteria?: Raw): Patch[] {
    const { handed } = scope;
    const signOn = scope.profile.start.includes('sign-on') ? p2Session.get('userSessionData') : undefined;
    return [
      ...valuesBeside(scope, { ...handed.byScreen, ...signOn, ...criteria }),
      ...startValues(scope, { formId, user: this.services.userRecord(), handed, criteria, signOn }),
      ...this.registering(formId),
    ];
  }

  /** Whoever registers has just typed the number elsewhere. */
  private registering(formId: string): Patch[] {
    const mobile = formId === REGISTRATION && this.query.get(MOBILE);
    return mobile ? [{ id: MOBILE, value: mobile }] : [];
  }

  /** Of the search to which the user comes back without having saved what it found. */
  private lastCriteria(): Raw | undefined {
    if (this.query.has(LINKED) || p2Session.get('prevUrl') !== this.formId) this.search.forget();
    return p2Session.get('saveFlag') === 'false' ? (p2Session.get('searchCriObject') as Raw | undefined) : undefined;
  }

  /** A form that a button opened gets its own crumb; others have that of the entry that led to them. */
  protected markCrumb({ header }: Form): void {
    if (p2Session.has('Type') && header) {
      this.trail.pushBreadcrumbEntry({ url: `ui?id=${this.formId}`, label: header, isActive: true });
    }
    this.trail.markCurrent(header === FORBIDDEN ? '' : header);
    p2Session.remove('Type');
  }

  /** The service hears nothing of a link, whose values stand only where the user could have typed them. */
  private besideLink({ scope }: OpenForm, linked: Raw): Filling {
    const asking = new FormScope(scope.form, scope.profile);
    asking.handed = { byScreen: scope.handed.byScreen };
    asking.apply(this.firstValues(this.formId, asking));
    return {
      asking,
      keeps: (id) => (linked[id] ?? '') !== '' && isFree(id, scope),
      // Where the user can't type, only the service could have said whether the link is right.
      lost: () => {
        const fixed = Object.keys(linked).filter((id) => scope.state(id) && !isFree(id, scope));
        const taken = fixed.map((id) => ({ id, value: scope.value(id) }));
        scope.apply(fixed.map((id) => ({ id, value: asking.value(id) })));
        // What others have said meanwhile stays.
        return () => scope.apply(taken.filter(({ id }) => isSame(scope.value(id), asking.value(id))));
      },
    };
  }

  protected runOnload(open: OpenForm, more: Filling = {}): void {
    const { form, handed } = open.scope;
    const { byLink } = handed;
    const action = readAction(form.onload, form);
    if (action.kind === 'save' && this.profile.filledOnLoad.includes(form.type)) {
      return this.fillFrom(action.path, open, { ...(byLink && this.besideLink(open, byLink)), ...more });
    }
    // What a link brings must not be saved, paid or remembered without a press.
    if (!byLink || onlyReads(action)) void this.actions.run(action, open.scope, byLink);
  }
}

/**
 * Whether another form goes on with what was handed over to this one. What the user could change is his own by now, also
 * where he has emptied it. What stood locked goes on unless it has become another, or is a secret: the next form might not
 * know it for one.
 */
function isLeft(before: FormScope, id: string, value: unknown): boolean {
  const state = before.state(id);
  if (!state || !before.isDrawn(state)) return true;
  return !before.isEnterable(state) && !isSecret(state.field) && isRepeated(heldValue(state, value), before.value(id));
}
