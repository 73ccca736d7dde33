/*
 * Puts one server-described form on the screen and gives it its own set of services. These are
 * provided by the component, so their state lives and ends with it, and the useExisting entries
 * make the abstract tokens lead to the same instances rather than to second ones. The constructor
 * starts the opening; the computed values then follow its form signal, which holds nothing until a
 * form is there. Among the field kinds, those of RECEIPT_KINDS win over plain ones with the same
 * key.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiRefresh } from '@mdi/js';
import { IconComponent } from '../../core/icon/icon.component';
import { P2_DATE_SETTINGS } from '../../receipt/core/widgets/date-settings';
import { P2FormLoadingComponent } from '../../receipt/core/widgets/p2-form-loading.component';
import { CodeRequest } from '../actions/code-request.service';
import { FormActions } from '../actions/form-actions.service';
import { FormSave } from '../actions/form-save.service';
import { ROW_ACTIONS, RowActions } from '../actions/row-actions.service';
import { FieldGridComponent } from '../fields/field-grid/field-grid.component';
import { FIELD_KINDS, PLAIN_KINDS } from '../fields/field-kinds';
import { FormServices } from '../form/form-services';
import { holdsResults } from '../form/field';
import { FormScope } from '../form/form-scope';
import { ButtonBarComponent } from './button-bar/button-bar.component';
import { FormHolder } from './form-holder';
import { FormOpening } from './form-opening.service';
import { FormReset } from './form-reset.service';
import { RECEIPT_KINDS } from './kinds/receipt-kinds';
import { FORBIDDEN } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';
import { ScreenOperations } from './screen-operations.service';
import { FormSearch } from './search/form-search.service';
import { ParentSearch } from './search/parent-search.service';
import { SearchResultsComponent } from './search/search-results.component';

/** What every form screen of the portals provides for itself. */
export const FORM_SCREEN_PROVIDERS = [
  P2GenericFormService,
  { provide: FormServices, useExisting: P2GenericFormService },
  { provide: FIELD_KINDS, useValue: { ...PLAIN_KINDS, ...RECEIPT_KINDS } },
  P2_DATE_SETTINGS,
  FormOpening,
  { provide: FormHolder, useExisting: FormOpening },
  FormActions,
  RowActions,
  { provide: ROW_ACTIONS, useExisting: RowActions },
  FormSave,
  FormSearch,
  ParentSearch,
  FormReset,
  CodeRequest,
  ScreenOperations,
];

/** A screen that the server describes. Each address gets a new one. */
@Component({
  selector: 'app-generic-form',
  imports: [
    ButtonBarComponent,
    FieldGridComponent,
    IconComponent,
    MatButtonModule,
    P2FormLoadingComponent,
    SearchResultsComponent,
  ],
  templateUrl: './p2-generic-form.component.html',
  styleUrl: './p2-generic-form.component.scss',
  providers: FORM_SCREEN_PROVIDERS,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormComponent {
  protected readonly opening = inject(FormOpening);
  protected readonly operations = inject(ScreenOperations);
  /**
   * SearchResultsComponent injects the same instance when it stands in this screen, so what is
   * heeded here concerns the results drawn there.
   */
  private readonly search = inject(FormSearch);
  private readonly codes = inject(CodeRequest);

  protected readonly form = this.opening.form;
  /**
   * Empty until a form is there. The card counts as present even then, because a missing form has
   * no onload; a form with an onload and nothing but hidden fields has none.
   */
  private readonly fields = computed(() => this.form()?.scope.form.fields ?? []);
  /**
   * Undefined while there is no form, and empty for the FORBIDDEN marker, so that the marker
   * itself is never passed on as a title.
   */
  protected readonly header = computed(() => {
    const header = this.form()?.scope.form.header;
    return header === FORBIDDEN ? '' : header;
  });
  /** A form that only fetches its results has nothing to fill. */
  protected readonly hasCard = computed(
    () => !this.form()?.scope.form.onload || this.fields().some(({ type }) => type !== 'hidden'),
  );
  /**
   * Goes by the definition alone: a refreshBtn field counts even while a rule hides it.
   */
  protected readonly hasRefresh = computed(() => this.fields().some(({ type }) => type === 'refreshBtn'));
  protected readonly refreshIcon = mdiRefresh;
  /**
   * Templates reach only members of their class, so the imported function needs one.
   */
  protected readonly holdsResults = holdsResults;

  constructor() {
    // The field initialisers have run by now, so the signals above already follow whatever the
    // opening brings.
    this.opening.open();
  }

  /** What was found or proved may not be for these values any more. */
  protected heed(scope: FormScope): void {
    this.search.heed(scope);
    this.codes.heed(scope);
  }

  protected reload(): void {
    // Loads the whole page anew, so what the screen's services hold in memory is lost.
    location.reload();
  }
}
