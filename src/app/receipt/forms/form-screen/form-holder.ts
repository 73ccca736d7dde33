import { DestroyRef, Directive, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, Subscription, delayWhen, finalize, from, of, switchMap } from 'rxjs';
import { Raw, rows, text } from '../../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ResponseBody } from '../../core/request/envelope';
import { OperationCall } from '../../../form-engine/fields/field-place';
import { Form } from '../../../form-engine/form/field';
import { FORM_PROFILE } from '../../../form-engine/form/form-profile';
import { FormScope, Patch } from '../../../form-engine/form/form-scope';
import { HandedOver } from '../../../form-engine/form/handed-over';
import { readForm } from '../../../form-engine/form/read-form';
import { FieldRules } from '../../../form-engine/rules/field-rules';
import { RuleHooks, Standing } from '../../../form-engine/rules/rule-hooks';
import { readServiceAnswer } from '../../../form-engine/rules/service-answer';
import { sealed } from '../../../form-engine/form/sealed';
import { userValues, valuesBeside } from '../../../form-engine/rules/start-values';
import { OpenForm } from './open-form';
import { P2GenericFormService } from './p2-generic-form.service';
import { tellPopup } from './popup';

/** The choice that leads to another form. */
export type Switch = Pick<OperationCall, 'key' | 'undo'>;

/** How a form comes to the screen. */
export interface Bringing {
  readonly handed?: HandedOver;
  readonly valuesOf: (scope: FormScope) => Patch[];
  readonly standing?: Standing;
  readonly profile?: FormScope['profile'];
}

/** How a service fills a form. */
export interface Filling {
  /** Its values go to the service; by default those on the screen. */
  readonly asking?: FormScope;
  readonly keeps?: (id: string) => boolean;
  /** The service has not answered. Yields the way back, should it do so later. */
  readonly lost?: () => () => void;
}

const NOTHING = () => false;

/** Holds the form that is on the screen, and brings others in its place. Each kind of screen opens its own way. */
@Directive()
export abstract class FormHolder {
  protected readonly requests = inject(REQUEST_CONTROLLER);
  protected readonly services = inject(P2GenericFormService);
  protected readonly destroyRef = inject(DestroyRef);
  protected readonly profile = inject(FORM_PROFILE);

  protected readonly hooks: RuleHooks = { onAnswer: (data) => tellPopup(data, this.services) };

  private readonly current = signal<OpenForm | undefined>(undefined);
  /** None until the servers have described it. */
  readonly form = this.current.asReadonly();
  readonly hasFailed = signal(false);

  private loading?: Subscription;
  /** The question to the service that fills the form. */
  private filling?: Subscription;
  /** Choices that lead to a form which isn't there yet. */
  private pending: Switch[] = [];

  constructor() {
    this.destroyRef.onDestroy(() => this.current()?.rules.stop());
  }

  /** Opens what the screen was called for, or tries again. */
  abstract open(): void;

  /** Puts another form in this one's place. */
  protected abstract replace(formId: string, form: Form, key: string): void;

  /** A choice leads to another form. Where that can't be had, the choice is undone. */
  switchTo(formId: string, choice: Switch): void {
    this.pending.push(choice);
    this.services.switches++;
    this.fetch(formId, (form) => {
      this.pending = [];
      this.services.switches++;
      this.services.proofs.forgetCode();
      this.replace(formId, form, choice.key);
    });
  }

  /** The choice leads back to the form that is still there. */
  stay(): void {
    this.loading?.unsubscribe();
    this.pending = [];
  }

  /** Asks for a form's description. */
  protected fetch(formId: string, take: (form: Form) => void): void {
    this.ask(this.requests.getMasterScreenSearchFields(formId), formIn, take);
  }

  /** Of several questions the latest counts; without a usable answer nothing changes, which is told. */
  protected ask<Answer>(
    question: Observable<P2ResponseBody>,
    read: (reply: P2ResponseBody) => Answer | undefined,
    take: (answer: Answer) => void,
  ): void {
    this.hasFailed.set(false);
    this.loading?.unsubscribe();
    // The next form takes over what the services make of the entries in this one.
    const { questions } = this.services;
    const ready = () => (questions.isAsking ? from(questions.settled()) : of(true));
    this.loading = question.pipe(delayWhen(ready), takeUntilDestroyed(this.destroyRef)).subscribe({
      next: (reply) => {
        const answer = read(reply);
        if (answer) return take(answer);
        void this.services.alert('ERROR', reply.errDesc || reply.msg || 'No Data Found', false);
        this.fail();
      },
      error: (message: string) => {
        this.services.showToast(message);
        this.fail();
      },
    });
  }

  protected bring(id: string, form: Form, { handed, valuesOf, standing = 'lists', profile }: Bringing): OpenForm {
    const scope = new FormScope(form, profile ?? this.profile);
    if (handed) scope.handed = handed;
    const rules = new FieldRules(scope, this.services, this.hooks);
    scope.apply(valuesOf(scope));
    scope.opened = scope.record.toModel();
    if (scope.profile.rulesFromStart) rules.checkValidation();
    rules.callLovAuto(standing);
    if (scope.profile.locksFromStart) rules.lockAll('all');
    const before = this.current();
    // A form that is opened anew begins with new child records.
    if (before && before.id !== id) this.services.children.follow(scope);
    else this.services.children.load(scope);
    before?.rules.stop();
    this.services.questions.drop(this.filling);
    const open = { id, scope, rules };
    this.current.set(open);
    return open;
  }

  /** Has a service fill in what it knows, but for fields that are kept. Whatever sends the form waits for it. */
  protected fillFrom(
    path: string,
    { scope, rules }: OpenForm,
    { asking = scope, keeps = NOTHING, lost }: Filling = {},
  ): void {
    const { questions } = this.services;
    asking.apply(userValues(asking, this.services.userRecord()));
    const model = sealed(asking.record.toModel(), asking, this.services);
    const fill = rules.fillingLater();
    let regain: (() => void) | undefined;
    const lose = (message: string) => {
      regain ??= lost?.();
      this.services.showToast(message);
      questions.lose(this.filling!, ask);
    };
    let wasBlank = false;
    const hear = (reply: P2ResponseBody) => {
      const [first = {}] = rows(reply.data);
      // A record counts whatever status stands beside it.
      if (!scope.fields.some(({ field }) => text(first[field.id]))) {
        const answer = readServiceAnswer({ ...reply }, scope);
        if (answer.kind === 'refused') return lose(answer.message);
        // What the user can't enter would be missing for good, should the service only have stumbled.
        if (!wasBlank) {
          wasBlank = true;
          return questions.lose(this.filling!, ask);
        }
      }
      regain?.();
      const known = withPicture(first);
      scope.apply(valuesBeside(scope, known));
      fill(Object.fromEntries(Object.entries(known).filter(([id]) => !keeps(id))));
      if (!scope.profile.rulesFromStart) return;
      rules.applyAll('all');
      rules.lockAll('all');
    };
    const ask = () => {
      const question = (this.filling = new Subscription());
      questions.track(question);
      const answer = from(model).pipe(
        switchMap((body) => this.requests.upsertGenericUi(path, body)),
        takeUntilDestroyed(this.destroyRef),
        finalize(() => question.unsubscribe()),
      );
      question.add(answer.subscribe({ next: hear, error: lose }));
    };
    ask();
  }

  private fail(): void {
    this.hasFailed.set(true);
    const undone = this.pending.reverse();
    this.pending = [];
    for (const { undo } of undone) undo?.();
  }
}

/** The servers wrap a picture's text into lines, which no address has. */
function withPicture(known: Raw): Raw {
  const { profilePic } = known;
  return typeof profilePic === 'string' ? { ...known, profilePic: profilePic.replace(/[\r\n]/g, '') } : known;
}

/** None in an answer without fields. */
export function formIn({ status, data }: P2ResponseBody): Form | undefined {
  const form = readForm(data);
  return status === 'S' && form.fields.length ? form : undefined;
}
