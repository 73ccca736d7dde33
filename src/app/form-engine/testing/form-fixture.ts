/*
 * Builds forms for tests without a server. A test calls formAtWork with raw fields; readForm turns
 * them into a form, a FormScope takes the given values, and FieldRules is set over both with a
 * FakeServices. The test then fills the tables of that FakeServices, acts through the scope or the
 * rules, and reads back what was asked and told.
 */
import { Observable, defer, of, throwError } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { FormProfile } from '../form/form-profile';
import { FormScope } from '../form/form-scope';
import { FormServices } from '../form/form-services';
import { FieldValue } from '../form/held-value';
import { ListOption } from '../form/form-metadata';
import { readForm } from '../form/read-form';
import { FieldRules } from '../rules/field-rules';
import { RuleHooks } from '../rules/rule-hooks';

/** Fields as a server sends them; their type is "text" unless they say otherwise. */
export type RawFields = Readonly<Record<string, object>>;

export function optionsOf(...keys: string[]): ListOption[] {
  return keys.map((key) => ({ key, val: `Option ${key}` }));
}

/** A portal whose servers answer from two tables, and keep what they were asked. */
export class FakeServices extends FormServices {
  readonly unwanted = /[^\w ]/g;
  readonly asked: [id: string, payload: Raw][] = [];
  readonly told: string[] = [];
  /**
   * Read at the time of each request, so a test may fill or change it after formAtWork has
   * returned. An Observable in it lets the test choose when the answer comes, or make it fail.
   */
  lists: Record<string, ListOption[] | string | Observable<ListOption[]>> = {};
  answers: Record<string, Raw | Observable<Raw>> = {};
  user?: Raw;

  protected list(id: string, req: Raw): Observable<ListOption[] | string> {
    return this.answer(this.lists, id, req);
  }
  service(id: string, payload: Raw): Observable<Raw> {
    return this.answer(this.answers, id, payload);
  }
  userRecord = () => this.user;
  text = (key: string) => key;
  showToast(message: string): void {
    this.told.push(message);
  }
  async alert(title: string, message: string): Promise<void> {
    this.told.push(`${title}: ${message}`);
  }
  seal = (secret: string, type: string) => `${type}(${secret})`;

  private answer<Answer>(table: Record<string, Answer | Observable<Answer>>, id: string, payload: Raw) {
    // Nothing is noted until someone subscribes, and a second subscription is noted as a second
    // request.
    return defer(() => {
      this.asked.push([id, payload]);
      const answer = table[id];
      // Only a missing entry fails: an empty list or an empty text is still an answer. The request
      // is in asked even so.
      if (answer === undefined) return throwError(() => `No ${id}`);
      return answer instanceof Observable ? answer : of(answer);
    });
  }
}

/** A form at work, with the given values in it. */
export function formAtWork(
  fields: RawFields,
  profile: FormProfile,
  values: Readonly<Record<string, FieldValue>> = {},
  hooks?: RuleHooks,
) {
  // The field's own entries come last and win: { a: { type: 'list' } } keeps the label "a" but not
  // the type "text".
  const form = readForm({
    fields: Object.entries(fields).map(([id, field]) => ({ id, type: 'text', label: id, ...field })),
  });
  const scope = new FormScope(form, profile);
  scope.apply(Object.entries(values).map(([id, value]) => ({ id, value })));
  const services = new FakeServices();
  return { scope, services, rules: new FieldRules(scope, services, hooks) };
}
