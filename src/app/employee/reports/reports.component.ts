/*
 * Takes a report's id from the shared navigation data, loads the definition of its form and runs
 * the report with what the user enters. The constructor calls open, which reads the definition and
 * passes it to show; that builds the scope and rules kept in the report signal, on which the later
 * steps rely. A submit is checked, waits for lists still loading, is checked again and then goes
 * to ReportRuns. Submits, the last report and the actions of rows go through press, which marks
 * what is under way.
 */
import { UpperCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiFilterVariant, mdiInformationOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import { ErrorAlertComponent } from '../../core/dialogs/error-alert/error-alert.component';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { IconComponent } from '../../core/icon/icon.component';
import { firstInvalid } from '../../core/inputs/first-invalid';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { Raw, neededRecord, record, rows, text } from '../../core/request/answer';
import { readableFailure } from '../../core/request/readable-failure';
import { FieldGridComponent } from '../../form-engine/fields/field-grid/field-grid.component';
import { FIELD_KINDS } from '../../form-engine/fields/field-kinds';
import { Form, isList } from '../../form-engine/form/field';
import { FORM_PROFILE, REPORT } from '../../form-engine/form/form-profile';
import { FormScope } from '../../form-engine/form/form-scope';
import { FormServices } from '../../form-engine/form/form-services';
import { readForm } from '../../form-engine/form/read-form';
import { RowPress } from '../../form-engine/results/cells';
import { FieldRules } from '../../form-engine/rules/field-rules';
import { startValues } from '../../form-engine/rules/start-values';
import { NativeService } from '../../native/native.service';
import { ReportsOutputComponent } from './output/reports-output.component';
import { parseActionBtn } from './report-action';
import { ReportFiles } from './report-files.service';
import { REPORT_KINDS } from './report-kinds';
import { ReportRuns } from './report-runs.service';
import { ReportService } from './report.service';

/**
 * Both levels are compared as text with the form's securityLevel, so they have to stay strings.
 */
const HIGH_SECURITY_LEVEL = '10';
const ORDINARY_LEVEL = '0';
/** Milliseconds that a report waits for lists. */
const PATIENCE = 10_000;
/**
 * One match inside the :not is enough to rule an input out: a read-only text input doesn't count
 * as typing, nor does a radio button.
 */
const TYPED = 'input:not([readonly], [type=radio], [type=checkbox])';

/** Runs a report that the server describes, and shows what it yields. */
@Component({
  selector: 'app-reports',
  imports: [
    ErrorAlertComponent,
    FieldGridComponent,
    IconComponent,
    MatButtonModule,
    ReportsOutputComponent,
    TranslatePipe,
    UpperCasePipe,
  ],
  templateUrl: './reports.component.html',
  styleUrl: './reports.component.scss',
  providers: [
    ReportService,
    { provide: FormServices, useExisting: ReportService },
    { provide: FORM_PROFILE, useValue: REPORT },
    { provide: FIELD_KINDS, useValue: REPORT_KINDS },
    ReportRuns,
    ReportFiles,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportsComponent {
  private readonly requests = inject(ReqResControllerService);
  private readonly sharedData = inject(SharedDataService);
  private readonly native = inject(NativeService);
  /**
   * The same instance that the form engine gets as FormServices, because the component provides
   * that with useExisting.
   */
  private readonly services = inject(ReportService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly files = inject(ReportFiles);
  protected readonly runs = inject(ReportRuns);
  private readonly showFirstInvalid = firstInvalid();

  protected readonly error = this.services.error;
  /**
   * Scope and rules share one signal, so neither can be seen without the other. It stays undefined
   * until the definition has been read, and also when that fails.
   */
  protected readonly report = signal<{ scope: FormScope; rules: FieldRules } | undefined>(undefined);
  protected readonly form = computed(() => this.report()?.scope.form);
  /** The server wants to send a code before it runs the report. */
  protected readonly sendsCode = computed(
    () => this.form()?.securityLevel === HIGH_SECURITY_LEVEL && !this.report()?.scope.asksHighSecurity(),
  );
  protected readonly buttons = computed(() => this.form()?.fields.filter(({ type }) => type === 'button') ?? []);
  /**
   * Used for its truth, not as a strict boolean: with an answer there and a form without fields,
   * it yields the 0 of length.
   */
  protected readonly hasFilter = computed(
    () => this.runs.answer() && this.form()?.fields.length && this.form()?.securityLevel === ORDINARY_LEVEL,
  );
  protected readonly isReportInfoOpened = signal(false);
  /** Whose work is under way: a row's action, or a button of the screen. */
  protected readonly pressed = signal<RowPress['action'] | 'form' | 'last report' | undefined>(undefined);

  /**
   * The number of the latest press, by which an earlier one sees that the mark is no longer its
   * own.
   */
  private presses = 0;
  /** Ends with the time for which the lists now on their way are waited for. */
  private patience?: Promise<void>;
  /** Out of the way while something is typed. */
  protected readonly showFilter = signal(true);

  private readonly formElement = viewChild<ElementRef<HTMLElement>>('formElement');
  private readonly results = viewChild<ElementRef<HTMLElement>>('results');
  private readonly details = viewChild<ElementRef<HTMLElement>>('details');

  protected readonly infoIcon = mdiInformationOutline;
  protected readonly filterIcon = mdiFilterVariant;

  constructor() {
    const { data } = this.sharedData.current;
    const id = text(record(data)['report_id']);
    this.destroyRef.onDestroy(() => {
      this.report()?.rules.stop();
      // Compared by identity: if another screen has put its own data there in the meantime, that
      // must not be wiped.
      if (this.sharedData.current.data === data) this.sharedData.update({ data: '' });
      this.requests._demoReqCall.next();
    });
    // Without an id nothing is asked for, and report stays undefined.
    if (id) this.open(id);
  }

  private open(id: string): void {
    // An error thrown while the definition is read takes the same way as a failed request: through
    // readableFailure to services.fail.
    const form = this.requests.getReportFields({ id }).pipe(
      map(({ resp }) => readForm(withPlainRest(neededRecord(resp.data)))),
      readableFailure(),
    );
    this.services.counted(form).subscribe({
      next: (form) => this.show(id, form),
      error: (failure: unknown) => this.services.fail(failure),
    });
  }

  /**
   * The order counts. The start values go in first, so that the rules begin with a filled scope,
   * and ReportRuns gets the scope before run is called.
   */
  private show(id: string, form: Form): void {
    const scope = new FormScope(form, REPORT);
    const rules = new FieldRules(scope, this.services, { beforeLookup: (field) => this.hideKeyboard(scope, field) });
    scope.apply(startValues(scope, { user: this.services.userRecord() }));
    rules.checkValidation();
    rules.callLovAuto();
    this.runs.open(id, scope);
    this.report.set({ scope, rules });
    // With no field to fill in, the report starts by itself. This run bypasses press, so no button
    // is marked.
    if (!form.fields.length) void this.runs.run();
  }

  /** Not after typing: the user may have gone on to the next field. */
  private hideKeyboard(scope: FormScope, id: string): void {
    const field = scope.state(id)?.field;
    // An id that the scope doesn't know is passed over.
    if (field && isList(field)) this.native.tell('Keyboard.hide');
  }

  /**
   * Needs report to be set. The first check stands outside press, so a refused form neither waits
   * nor marks the button as busy.
   */
  protected submit(event: SubmitEvent): void {
    event.preventDefault();
    const scope = this.report()!.scope;
    scope.isSubmitTried.set(true);
    if (!scope.valid()) return this.showFirstInvalid();
    void this.press('form', async () => {
      await this.listsSettled();
      // The user may have left during the wait; a report for a closed screen must not be sent.
      if (this.destroyRef.destroyed) return;
      // Checked a second time because the wait can change the form. If a list brings only the
      // office 2 and a rule then shows a mandatory reason, a form that was valid at the press no
      // longer is.
      if (scope.valid()) {
        if (await this.runs.run()) scrollTo(this.results());
      } else if (!document.activeElement?.closest('app-field-grid')) {
        // What has come may want more. Who is at a field already stays there.
        this.showFirstInvalid();
      }
    });
  }

  /** A list on its way may choose its only option. All presses share one wait: whoever has waited in vain goes on. */
  private async listsSettled(): Promise<void> {
    // This goes on even after the race is lost: when the lists do settle, the old wait is dropped
    // and a later press gets ten fresh seconds. The callback can't come too early, since then runs
    // it only after the next line has stored the promise.
    const settled = this.services.questions.settled().then(() => (this.patience = undefined));
    // Kept after it has run out. Presses at 0 and 9 seconds both go on at 10, and one at 12
    // doesn't wait at all if the list is still out.
    this.patience ??= new Promise((resolve) => setTimeout(resolve, PATIENCE));
    await Promise.race([settled, this.patience]);
  }

  protected viewLastReport(): void {
    void this.press('last report', () => this.runs.viewLastReport());
  }

  /**
   * The action's text decides: post does nothing here and leaves the mark alone, get opens the
   * address as a file, and anything else shows the details of the row at index.
   */
  protected actionBtn({ action, index }: RowPress): void {
    const { method, address } = parseActionBtn(action.text);
    if (method === 'post') return;
    void this.press(action, async () => {
      if (method === 'get') await this.files.open(address);
      else if (await this.runs.showDetails(index)) scrollTo(this.details());
    });
  }

  protected filter(): void {
    this.formElement()?.nativeElement.scrollIntoView();
  }

  /**
   * A target that is null or no element counts as not typing, so the filter button comes back.
   */
  protected heedFocus(target: EventTarget | null): void {
    this.showFilter.set(!(target instanceof Element && target.matches(TYPED)));
  }

  /**
   * Only the latest press clears the mark. If the last report is pressed while a submit is under
   * way, the submit ends as number 1 against a count of 2 and leaves the mark to the other. It is
   * cleared only once work has resolved.
   */
  private async press(button: ReturnType<typeof this.pressed>, work: () => Promise<unknown>): Promise<void> {
    const press = ++this.presses;
    this.pressed.set(button);
    await work();
    if (press === this.presses) this.pressed.set(undefined);
  }
}

/**
 * Types that keep their own handling; withPlainRest turns any other into hidden.
 */
const KNOWN = [...Object.keys(REPORT_KINDS), 'button', 'session'];

/** What a report doesn't draw is sent as the text that the definition gives. */
function withPlainRest(definition: Raw): Raw {
  // Builds new objects and leaves the server's answer as it was. A button passes through
  // unchanged, while a field of an unlisted type keeps all but its type.
  const fields = rows(definition['fields']).map((field) =>
    KNOWN.includes(text(field['type'])) ? field : { ...field, type: 'hidden' },
  );
  return { ...definition, fields };
}

/**
 * Hides the browser's own scrollTo within this module. Does nothing while the element isn't
 * rendered.
 */
function scrollTo(element: ElementRef<HTMLElement> | undefined): void {
  element?.nativeElement.scrollIntoView({ behavior: 'smooth' });
}
