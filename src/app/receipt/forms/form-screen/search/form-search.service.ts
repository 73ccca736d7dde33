import { DestroyRef, Injectable, Injector, afterNextRender, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Subject, lastValueFrom, takeUntil } from 'rxjs';
import { Raw, record, rows, text } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../../core/portal-services';
import { P2ResponseBody } from '../../../core/request/envelope';
import { p2Session } from '../../../core/state/storage-keys';
import { openValues, searchBody } from '../../../../form-engine/form/save-body';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { readSearchAnswer, refusalText } from '../../../../form-engine/results/answer';
import { JobTickets } from '../../../../form-engine/results/job-tickets';
import { OpenForm } from '../open-form';
import { P2GenericFormService } from '../p2-generic-form.service';

const NOTHING_FOUND = 509;
const FORBIDDEN = 508;
const FORBIDDEN_FORM = '/ui?id=gen.forbidden';
/** Where the results stand on the screen. */
export const RESULTS_ID = 'searchResponse';

export interface SearchRequest {
  readonly formData: Raw;
  readonly url: string;
}

/** What a search found. Without blocks: nothing. */
export interface Found {
  readonly blocks: readonly Raw[];
  readonly next: unknown;
}

/** Runs the searches of a form. The latest one counts. */
@Injectable()
export class FormSearch {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);
  private readonly tickets = inject(JobTickets);

  private readonly answer = signal<Found | undefined>(undefined);
  readonly found = this.answer.asReadonly();

  /** What the data table is to show. */
  readonly table = signal<SearchRequest | undefined>(undefined);

  private readonly injector = inject(Injector);
  /** By the id of the form on the screen criteria and results are found again. */
  private formId = '';
  private readonly dropped = new Subject<void>();
  private latest = 0;
  /** What was asked for last. */
  private criteria = '';
  /** What a link or a row asked for in place of the form. */
  private given?: Raw;
  /** The search under way. */
  private running = '';

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  async run(scope: FormScope, path: string, given?: Raw): Promise<void> {
    // A second tap asks for nothing new, and a captcha is good for one answer.
    if (this.running && this.running === searchId(scope, path)) return;
    this.drop();
    const turn = this.latest;
    const values = openValues(scope);
    this.running = searchId(scope, path);
    this.criteria = JSON.stringify(values);
    this.given = given;
    this.keep('searchCriObject', values, scope);
    p2Session.set('prevUrl', this.formId);
    // The answer to other criteria.
    p2Session.remove('searchResObj');
    try {
      const body = await searchBody(scope, this.services, given);
      if (turn !== this.latest) return;
      const found = this.requests.getSnapShotGenFormSearch(body, path, !isBare(scope)).pipe(takeUntil(this.dropped));
      const reply = await lastValueFrom(found, { defaultValue: undefined });
      if (!reply || turn !== this.latest) return;
      this.running = '';
      this.services.proofs.renew('searched');
      const { resp = {} } = reply;
      if (resp.status === 'S') this.take(resp.data, scope, path);
      else await this.refuse(resp, scope);
    } catch (failure) {
      if (turn === this.latest) this.services.showToast(text(failure));
    } finally {
      if (turn === this.latest) this.running = '';
    }
  }

  async fillTable(scope: FormScope, url: string, given?: Raw): Promise<void> {
    this.table.set({ formData: await searchBody(scope, this.services, given), url });
  }

  /** With which a search finds the rows on the screen again, where the form may not have them. */
  lastCriteria(): Raw | undefined {
    return this.table()?.formData ?? this.given;
  }

  /** The latest press counts, and the answer to a captcha may have gone with the search before. */
  giveWay(scope: FormScope, path: string): void {
    if (this.running && this.running !== searchId(scope, path)) this.drop();
  }

  /** A committed change: what is shown, or on its way, may not be what is asked for any more. */
  heed(scope: FormScope): void {
    if ((this.answer() || this.running) && JSON.stringify(openValues(scope)) !== this.criteria) this.drop();
  }

  /** Takes the results off the screen; those still on their way won't get there. */
  drop(): void {
    const wasRunning = this.running !== '';
    this.end();
    this.answer.set(undefined);
    if (wasRunning) this.services.proofs.renew('searched');
  }

  private end(): void {
    this.latest++;
    this.running = '';
    this.dropped.next();
  }

  /** Nor shall the results come back. */
  forget(): void {
    this.drop();
    p2Session.remove('searchCriObject', 'searchResObj');
  }

  /** Another form is on the screen: what the one before has found goes with it. */
  enter({ id }: OpenForm): void {
    this.formId = id;
    this.drop();
    this.table.set(undefined);
  }

  /** Shows the last answer again to who comes back from a record without having changed it. */
  restore(scope: FormScope): void {
    if (p2Session.get('saveFlag') !== 'false' || p2Session.get('prevUrl') !== this.formId) return;
    const kept = record(p2Session.get('searchResObj'));
    if (!Array.isArray(kept['blocks'])) return;
    this.criteria = JSON.stringify(openValues(scope));
    this.show({ blocks: rows(kept['blocks']), next: kept['next'] }, scope);
  }

  private take(data: unknown, scope: FormScope, path: string): void {
    const answer = readSearchAnswer(data);
    const isFinal = answer.kind !== 'high-security' && answer.kind !== 'unreadable';
    if (isFinal && scope.form.columns['allowFormResubmission'] === 'N') scope.isSubmitOff.set(true);
    switch (answer.kind) {
      case 'message':
        void this.services.alert(answer.good ? 'SUCCESS' : 'ERROR', answer.message, answer.good);
        return;
      case 'job':
        this.tickets.keep(path.split('/').at(-1) ?? path, answer.ticket, text(this.services.userRecord()?.['uId']));
        this.services.showToast(answer.message);
        break;
      case 'high-security':
        this.services.showToast(answer.message);
        scope.askHighSecurity();
        break;
      case 'nothing-found':
        this.answer.set({ blocks: [], next: undefined });
        return;
      case 'blocks':
        this.show({ blocks: answer.blocks, next: answer.next }, scope);
        this.keep('searchResObj', { blocks: answer.blocks, next: answer.next }, scope);
        break;
      case 'unreadable':
        return;
    }
    // Without anything to fill, the results are in sight.
    if (scope.form.fields.some(({ type }) => type !== 'hidden')) this.scrollToResults();
  }

  private show(found: Found, { profile }: FormScope): void {
    this.answer.set(found);
    if (profile.yieldsToCards && found.blocks.some(({ disp }) => disp === 'CARD')) this.services.isPlain.set(true);
  }

  private scrollToResults(): void {
    const scroll = () => document.getElementById(RESULTS_ID)?.scrollIntoView({ behavior: 'smooth' });
    afterNextRender(scroll, { injector: this.injector });
  }

  private async refuse({ status, errCode, errDesc = '' }: P2ResponseBody, { form }: FormScope): Promise<void> {
    const reason = refusalText(errDesc);
    const code = Number(errCode);
    if (code === NOTHING_FOUND && form.onload) this.answer.set({ blocks: [], next: undefined });
    else if (code === NOTHING_FOUND) await this.dialogs.alert('Info', reason, 'OK', { alone: false });
    else if (code === FORBIDDEN) await this.router.navigateByUrl(FORBIDDEN_FORM);
    else await this.services.alert('ERROR', status === 'F' ? reason : errDesc, false);
  }

  /** What doesn't fit is not kept: it only spares a search. But then the one before must not stand for it. */
  private keep(key: 'searchCriObject' | 'searchResObj', value: unknown, { handed }: FormScope): void {
    p2Session.remove(key);
    // A link searches again for who comes back, and its criteria are none of those who come without it.
    if (!handed.byLink) p2Session.set(key, value);
  }
}

/** Tells a search by its service and its criteria. */
function searchId(scope: FormScope, path: string): string {
  return JSON.stringify([path, openValues(scope)]);
}

function isBare({ fields }: FormScope): boolean {
  return fields.some(({ field }) => field.type === 'button' && field.isBare && field.action.startsWith('gtw'));
}
