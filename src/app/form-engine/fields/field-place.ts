import { FieldState } from '../form/field-state';
import { ScreenOperation } from '../form/form-profile';
import { FormScope } from '../form/form-scope';
import { FieldRules } from '../rules/field-rules';

/** An operation of the screen that a field of choices asks for. */
export interface OperationCall {
  readonly operation: ScreenOperation;
  /** The field that asks. */
  readonly id: string;
  /** What was chosen in a group: its key, and the action that it carries. */
  readonly key: string;
  readonly action: string;
  /** For an operation that comes to nothing: the choice that led to it is undone. */
  readonly undo?: () => void;
}

/** Where a kind stands. It belongs to one field as long as it lives. */
export abstract class FieldPlace {
  abstract scope(): FormScope;
  abstract state(): FieldState;
  abstract rules(): FieldRules;
  /** A changed value was left, or something was chosen. */
  abstract commit(): void;
  abstract call(call: OperationCall): void;
}
