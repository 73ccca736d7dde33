/*
 * Searches in two requests: the first fetches the matching records, the second the form they are
 * edited with. Both are published together, so a reader of the result never gets records without
 * their form. Of overlapping searches, only the latest may change the result or report a failure.
 */
import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Raw, rows, text } from '../../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../../receipt/core/portal-services';
import { searchBody } from '../../actions/save-body';
import { Form } from '../../form/field';
import { FormScope } from '../../form/form-scope';
import { readForm } from '../../form/read-form';
import { P2GenericFormService } from '../p2-generic-form.service';

/** Records that were found, to be edited and sent together. */
export interface ParentRows {
  readonly records: readonly Raw[];
  /** What each of them is edited with. */
  readonly child: Form;
}

/** The search of a form whose results are its child records. */
@Injectable()
export class ParentSearch {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);

  private readonly answer = signal<ParentRows | undefined>(undefined);
  /** None without any record. */
  readonly found = this.answer.asReadonly();
  /**
   * Number of the newest search. If search 1 still waits when search 2 starts, this is 2, and
   * search 1 gives up after its request.
   */
  private latest = 0;

  async searchParentChildTable(scope: FormScope, path: string): Promise<void> {
    // The first panel of the child-form fields counts; without one the id is empty.
    const id = scope.form.fields.flatMap((field) => (field.type === 'child-form' ? field.panels : []))[0]?.formId ?? '';
    const turn = ++this.latest;
    try {
      const criteria = await searchBody(scope, this.services);
      const { resp = {} } = await firstValueFrom(this.requests.getSnapShotGenFormSearch(criteria, path));
      if (turn !== this.latest) return;
      // Withdrawn before the second request, so that no old records remain if nothing is found or
      // the form is refused.
      this.answer.set(undefined);
      const records = rows(resp.data);
      if (!records.length) return;
      const {
        status,
        data,
        errDesc = '',
      } = await firstValueFrom(this.requests.getGenericNewInsertForm({ id }, `api/ui/p/${id}`));
      if (turn !== this.latest) return;
      if (status === 'S') this.answer.set({ records, child: readForm(data) });
      else await this.services.alert('ERROR', errDesc, false);
    } catch (failure) {
      if (turn === this.latest) this.services.showToast(text(failure));
    }
  }
}
