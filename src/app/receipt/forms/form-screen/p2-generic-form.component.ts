/*
 * Sets up the screen for one described form: the services it provides for itself, and the
 * component that starts the opening and hands the form to its template. The `useExisting` entries
 * make `FormHolder`, `FormFlow` and `ROW_ACTIONS` resolve to the same instances as `FormOpening`,
 * `FormActions` and `RowActions`, so whoever injects the one shares state with whoever injects the
 * other. As the providers sit on the component, these instances live and end with it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormActions } from '../actions/form-actions.service';
import { FormFlow } from '../actions/form-flow';
import { ROW_ACTIONS, RowActions } from '../actions/row-actions.service';
import { FIELD_KINDS, PLAIN_KINDS } from '../../../form-engine/fields/field-kinds';
import { holdsResults } from '../../../form-engine/form/field';
import { FormFrameComponent } from './form-frame/form-frame.component';
import { FormHolder } from './form-holder';
import { FormOpening } from './form-opening.service';
import { RECEIPT_KINDS } from './kinds/receipt-kinds';
import { DESCRIBED_SCREEN } from './screen-providers';
import { FormSearch } from './search/form-search.service';
import { ParentSearch } from './search/parent-search.service';
import { SearchResultsComponent } from './search/search-results.component';

/** What every form screen of the portals provides for itself. */
export const FORM_SCREEN_PROVIDERS = [
  DESCRIBED_SCREEN,
  { provide: FIELD_KINDS, useValue: { ...PLAIN_KINDS, ...RECEIPT_KINDS } },
  FormOpening,
  { provide: FormHolder, useExisting: FormOpening },
  FormActions,
  { provide: FormFlow, useExisting: FormActions },
  RowActions,
  { provide: ROW_ACTIONS, useExisting: RowActions },
  FormSearch,
  ParentSearch,
];

/** A screen that the server describes. Each address gets a new one. */
@Component({
  selector: 'app-generic-form',
  imports: [FormFrameComponent, SearchResultsComponent],
  templateUrl: './p2-generic-form.component.html',
  styleUrl: './p2-generic-form.component.scss',
  providers: FORM_SCREEN_PROVIDERS,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormComponent {
  private readonly opening = inject(FormOpening);

  protected readonly form = this.opening.form;
  /**
   * A template reaches only the members of its component, so the imported function has to be one.
   */
  protected readonly holdsResults = holdsResults;

  constructor() {
    this.opening.open();
  }
}
