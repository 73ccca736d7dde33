/*
 * Runs a search whose results are child records and publishes them as rows in the form service,
 * where the screen reads them. It asks for the records first, then for the description of the
 * child form, and prepares the rows from both in slices. Since each of these steps takes time, a
 * search carries a turn number and gives up once a newer search or drop() has raised it.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { Observable, Subject, firstValueFrom, lastValueFrom, takeUntil } from 'rxjs';
import { spareMoment } from '../../../../core/lists/spare-moment';
import { Raw, rows, text } from '../../../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../../core/portal-services';
import { searchBody } from '../../../../form-engine/form/save-body';
import { ChildRows } from '../../child-rows/child-rows';
import { inSlices } from '../../../../form-engine/data-table/in-slices';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { readForm } from '../../../../form-engine/form/read-form';
import { refusalText } from '../../../../form-engine/results/answer';
import { P2GenericFormService } from '../p2-generic-form.service';

/** The search of a form whose results are its child records. */
@Injectable()
export class ParentSearch {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);
  /**
   * The number of the newest search: one that started as 3 and finds 4 here after a wait is out of
   * date and must not show anything.
   */
  private latest = 0;
  private readonly dropped = new Subject<void>();

  constructor() {
    // The class is not provided in root, so it ends with the injector that provides it, and its
    // running search and rows end then too.
    inject(DestroyRef).onDestroy(() => this.drop());
  }

  /** Takes the rows off the screen; those still on their way won't get there. */
  drop(): void {
    // Raised before the signal below, so that a search that wakes up already sees that its turn is
    // over.
    this.latest++;
    this.dropped.next();
    this.show(undefined);
  }

  async searchParentChildTable(scope: FormScope, path: string, given?: Raw): Promise<void> {
    // Only the first panel among the form's child forms counts; without one, settings is
    // undefined.
    const [settings] = scope.form.fields.flatMap((field) => (field.type === 'child-form' ? field.panels : []));
    const id = settings?.formId ?? '';
    const turn = ++this.latest;
    try {
      const criteria = await searchBody(scope, this.services, given);
      const reply = await this.answer(this.requests.getSnapShotGenFormSearch(criteria, path));
      // No reply means that the search was dropped. A newer search does not cancel an older
      // request, so its late reply is turned away by the turn number.
      if (!reply || turn !== this.latest) return;
      const { resp = {} } = reply;
      this.services.proofs.renew('searched');
      // The old rows go before the outcome is told, so they are not left standing beside a refusal
      // or an empty result.
      this.show(undefined);
      if (resp.status === 'F') return await this.services.alert('ERROR', refusalText(resp.errDesc), false);
      const records = rows(resp.data);
      if (!records.length) return this.services.showToast('No Data Found');
      const described = await this.answer(this.requests.getGenericNewInsertForm({ id }, `api/ui/p/${id}`));
      if (!described || turn !== this.latest) return;
      const { status, data, errDesc = '' } = described;
      if (status === 'S') {
        const found = { records, child: readForm(data), settings, described: scope.form.columns };
        // The callback is how a preparation in progress learns that it is no longer wanted.
        const prepared = await inSlices(ChildRows.prepare(found, this.services), () => turn === this.latest);
        await firstValueFrom(spareMoment);
        // Checked once more, as another search may have begun during the wait for a spare moment.
        if (turn === this.latest) this.show(prepared);
      } else await this.services.alert('ERROR', errDesc, false);
    } catch (failure) {
      // The failure of an outdated search is kept quiet, since the user is already waiting for
      // another.
      if (turn === this.latest) this.services.showToast(text(failure));
    }
  }

  /** None once the search is dropped. */
  private answer<Reply>(question: Observable<Reply>): Promise<Reply | undefined> {
    // Dropping completes the stream without a value, which would make lastValueFrom reject; the
    // default turns that into undefined.
    return lastValueFrom(question.pipe(takeUntil(this.dropped)), { defaultValue: undefined });
  }

  private show(rows: ChildRows | undefined): void {
    // The rows on screen are stopped before they are replaced, or their work would go on unseen.
    this.services.rows()?.stop();
    this.services.rows.set(rows);
  }
}
