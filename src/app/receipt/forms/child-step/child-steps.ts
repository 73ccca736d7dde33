import { DestroyRef, computed, effect, inject, signal } from '@angular/core';
import { Observable, Subscription, catchError, of } from 'rxjs';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ResponseBody } from '../../core/request/envelope';
import { FIELD_KINDS } from '../../../form-engine/fields/field-kinds';
import { AccordionField, Field } from '../../../form-engine/form/field';
import { STEP_PROFILE } from '../../../form-engine/form/form-profile';
import { FormScope } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { readForm } from '../../../form-engine/form/read-form';
import { ChildStep } from './child-step';
import { Total, totalsOf } from './totals';

/** The child records of one form screen: as many of one kind as the user wants, or a row of different ones. */
export class ChildSteps {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly profile = inject(STEP_PROFILE);
  private readonly kinds = inject(FIELD_KINDS);

  private readonly parent = signal<FormScope | undefined>(undefined);
  /** None on a screen that leaves its cell empty. */
  private readonly drawnBy = computed(() =>
    this.parent()?.fields.find(({ field }) => isAccordion(field) && this.kinds[field.type]?.component),
  );
  private readonly accordion = computed(() => this.drawnBy()?.field as AccordionField | undefined);
  /** By the forms of its records: how its panels look may differ. Empty without an accordion. */
  private readonly kind = computed(() => {
    const accordion = this.accordion();
    return accordion ? [accordion.type, ...accordion.panels.map(({ formId }) => formId)].join() : '';
  });
  private readonly list = signal<readonly ChildStep[]>([]);

  readonly steps = this.list.asReadonly();
  /** The step whose panel is open. */
  readonly open = signal<ChildStep | undefined>(undefined);
  readonly isLoading = signal(false);
  private loading?: Subscription;
  /** Steps of accordions that the present form lacks, for when another form brings theirs back. */
  private readonly aside = new Map<string, { readonly steps: readonly ChildStep[]; readonly open?: ChildStep }>();

  /** All steps are of one kind; the user adds and removes them. */
  readonly isUniform = computed(() => this.accordion()?.type === 'accordion-fixed-len');
  /** A step could not be had. The form is nothing without it. */
  readonly isIncomplete = computed(() => this.list().length < this.fewest());
  private readonly holdsLast = computed(() => this.list().at(-1)?.isLast() ?? false);
  readonly mayRemove = computed(() => {
    const parent = this.parent();
    if (!parent || parent.isLocked()) return false;
    return !parent.profile.submitHoldsSteps || !(parent.isSubmitOff() || this.holdsLast());
  });
  readonly mayAdd = computed(() => this.mayRemove() && !this.isLoading() && !this.holdsLast());
  readonly valid = computed(
    () => !this.drawnBy()?.shown() || (!this.isIncomplete() && this.list().every(({ scope }) => scope.valid())),
  );

  /** None unless the server wants them shown. */
  readonly totals = computed<readonly Total[]>(() => {
    const settings = this.isUniform() ? this.accordion()?.panels[0] : undefined;
    const records = this.list().map(({ scope }) => scope);
    return settings?.showsTotals ? totalsOf(settings.totals, records) : [];
  });

  private readonly fewest = computed(() => (this.isUniform() ? 1 : (this.accordion()?.panels.length ?? 0)));

  /** What a screen does instead when the first of several is to go. */
  removesFirst?: () => void;

  constructor(private readonly services: FormServices) {
    inject(DestroyRef).onDestroy(() => this.clear());
    // The sums of some screens travel with the form's own values.
    effect(() => {
      const sums = this.totals().map(({ id, sum }) => ({ [id]: sum }));
      const parent = this.parent();
      if (sums.length && parent?.profile.sendsTotals) parent.apply([{ id: 'totalAmt', value: sums }]);
    });
  }

  /** Brings the steps with which the form opens. */
  load(parent: FormScope): void {
    this.clear();
    this.enter(parent);
  }

  /** Another form has come in place of theirs. The steps stay where it has the same accordion. */
  follow(parent: FormScope): void {
    this.endLoading();
    const before = this.kind();
    if (before) this.aside.set(before, { steps: this.list(), open: this.open() });
    this.enter(parent);
  }

  private enter(parent: FormScope): void {
    this.parent.set(parent.form.type === 'parent' ? parent : undefined);
    const { steps = [], open } = this.aside.get(this.kind()) ?? {};
    this.list.set(steps);
    this.open.set(open);
    if (this.isIncomplete()) void this.add();
  }

  /** Whether the steps can be sent. The first that can't is opened. */
  areReady(): boolean {
    const unfinished = this.list().find(({ scope }) => !scope.valid());
    if (unfinished && !this.valid()) this.open.set(unfinished);
    return this.valid();
  }

  /** Brings the next step; while the form lacks others, those too, one after the other. Settles once it was answered. */
  async add(): Promise<void> {
    const at = this.isUniform() ? 0 : this.list().length;
    const settings = this.accordion()?.panels[at];
    if (!settings || this.isLoading()) return;
    this.isLoading.set(true);
    const loading = this.definition(settings.formId).subscribe(({ status, data, errDesc }) => {
      this.isLoading.set(false);
      if (status !== 'S') return void this.services.alert('ERROR', errDesc ?? '', false);
      const panel = (place: number) => computed(() => this.accordion()?.panels[place] ?? settings);
      const first = panel(0);
      const step = new ChildStep(new FormScope(readForm(data), this.profile), panel(at), this.services, {
        get rules() {
          return first();
        },
        scopes: () => this.list().map(({ scope }) => scope),
        keepOnlyFirst: () => this.keepOnlyFirst(),
      });
      this.show([...this.list(), step]);
      if (this.isUniform() || !this.open()) this.open.set(step);
      if (this.isIncomplete()) void this.add();
    });
    this.loading = loading;
    await new Promise<void>((resolve) => loading.add(resolve));
  }

  remove(step: ChildStep): void {
    const steps = this.list();
    if (steps.length === 1) return void this.services.alert('Info', "Can't delete the Child Form", false);
    if (step === steps[0] && this.removesFirst) return this.removesFirst();
    step.rules.stop();
    const left = steps.filter((other) => other !== step);
    this.show(left);
    if (this.open() === step) this.open.set(left[Math.min(steps.indexOf(step), left.length - 1)]);
  }

  private show(steps: readonly ChildStep[]): void {
    this.list.set(steps);
    steps[0]!.lead();
  }

  /** What the others have from the first is not right any more. */
  private keepOnlyFirst(): void {
    const [first, ...others] = this.list();
    if (!first || !others.length) return;
    for (const { rules } of others) rules.stop();
    this.list.set([first]);
    this.open.set(first);
  }

  /** Opens the panel so many places further on. */
  go(from: ChildStep, places: 1 | -1): void {
    this.open.set(this.list()[this.list().indexOf(from) + places]);
  }

  private clear(): void {
    this.endLoading();
    const aside = [...this.aside.values()].flatMap(({ steps }) => steps);
    for (const { rules } of [...this.list(), ...aside]) rules.stop();
    this.aside.clear();
    this.list.set([]);
    this.open.set(undefined);
  }

  private endLoading(): void {
    this.loading?.unsubscribe();
    this.isLoading.set(false);
  }

  private definition(id: string): Observable<P2ResponseBody<unknown>> {
    // The id stands in a record of its own: so the servers read it.
    return this.requests
      .getGenericNewInsertForm({ id: { id } }, `api/ui/p/${id}`)
      .pipe(catchError((errDesc: string) => of({ status: 'F', errDesc })));
  }
}

function isAccordion({ type }: Field): boolean {
  return type === 'accordion-fixed-len' || type === 'accordion-variable-len';
}
