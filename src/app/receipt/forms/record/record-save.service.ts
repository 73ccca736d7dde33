import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Raw, isRecord, rows, text } from '../../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { p2Session } from '../../core/state/storage-keys';
import { FormFlow } from '../actions/form-flow';
import { FormSave } from '../actions/form-save.service';
import { readReply } from '../actions/replies';
import { keyedValues, recordBody } from '../../../form-engine/form/save-body';
import { Field } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';
import { isOption, keysOf, membersOf } from '../../../form-engine/form/held-value';
import { RecordServices, recordServices } from './record-services';

/** The name under which services hand on a code that proves what the one before has checked. */
const CODE = 'securityCode';
/** What a service of a chain says that has nothing to say. */
const SILENT = 'OK';

/** Saves a record through one service, or through several of which each hands on to the next what it knows. */
@Injectable()
export class RecordSave extends FormFlow {
  private readonly saving = inject(FormSave);

  /** What the servers have, as far as it has been seen. */
  private stored?: string;
  /** On this visit, which outlasts a reload of the page. */
  private hasSaved = !inject(Router).navigated && p2Session.get('saveFlag') === 'true';

  constructor() {
    super();
    // The search to which the user goes back shows its old answer unless something was saved.
    this.keepFlag();
    inject(DestroyRef).onDestroy(() => this.keepFlag());
  }

  noteStored(scope: FormScope): void {
    this.stored = likeness(scope);
  }

  isOff(_button: Field, scope: FormScope, asksCode: boolean): boolean {
    const steps = this.services.children.steps();
    return scope.isLocked() || (!asksCode && steps.length > 1 && steps.at(-1)!.isLast());
  }

  async submit({ action }: Field, scope: FormScope): Promise<void> {
    const services = recordServices(action);
    if (!this.isReady(scope)) return this.tellIncomplete(scope);
    if (!services.paths.length) return this.services.showToast(SOMETHING_WENT_WRONG);
    if (scope.form.type !== 'parent' && this.stored === likeness(scope)) {
      return this.services.alert('INFO', 'You have not done any changes', true);
    }
    if (await this.saving.isConfirmed(scope)) await this.send(services, scope);
  }

  private async send({ paths, extra }: RecordServices, scope: FormScope): Promise<void> {
    const inChain = paths.length > 1;
    const own = await recordBody(scope, this.services.children, this.services, inChain);
    const told: string[] = [];
    let known: Raw = {};
    for (const [at, path] of paths.entries()) {
      const reply = await this.saving.send({ ...own, ...extra, ...known }, path);
      if (!reply) return;
      const outcome = readReply(inChain ? 'record chain' : 'record', reply);
      if (!outcome.good) {
        this.services.proofs.renew('refused');
        return this.saving.tell(outcome);
      }
      told.push(outcome.message);
      if (at < paths.length - 1) known = { ...known, ...(await this.handedOn(reply['data'])) };
    }
    this.settle(known, scope, inChain);
    await this.saving.tell({
      good: true,
      message: told[0] === SILENT ? SILENT : told.filter(Boolean).join('<br><br>'),
    });
  }

  private async handedOn(data: unknown): Promise<Raw> {
    const known = isRecord(data) ? data : (rows(data)[0] ?? {});
    const code = text(known[CODE]);
    return code ? { ...known, [CODE]: await this.services.seal(code, 'sha512') } : known;
  }

  /** What is on the screen is what the servers have. After a chain, the switch opens it again. */
  private settle(known: Raw, scope: FormScope, inChain: boolean): void {
    scope.apply(membersOf(known).map(([id, value]) => ({ id, value })));
    for (const { field } of scope.fields) this.services.filesOf(field.id).keep();
    scope.editing.update((editing) => (inChain && editing === 'partly' ? 'closed' : 'done'));
    this.noteStored(scope);
    this.hasSaved = true;
    this.keepFlag();
  }

  private keepFlag(): void {
    p2Session.set('saveFlag', String(this.hasSaved));
  }
}

/** Tells records apart by what would be sent: a list that has loaded, or a number typed again, changes nothing. */
function likeness(scope: FormScope): string {
  const values = Object.entries(keyedValues(scope)).sort(([a], [b]) => a.localeCompare(b));
  const plain = (value: unknown) => (Array.isArray(value) || isOption(value) ? keysOf(value) : String(value ?? ''));
  return JSON.stringify(values.map(([id, value]) => [id, plain(value)]));
}
