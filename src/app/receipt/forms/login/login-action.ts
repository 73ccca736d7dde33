import { fromJson, isRecord, text } from '../../../core/request/answer';

/** What a button of a sign-in form does: it signs in and then opens a screen, or only opens it. */
export interface LoginAction {
  readonly signsIn: boolean;
  /** The screen that opens. */
  readonly uiName: string;
  /** Sent with a code. */
  readonly uInfo: unknown;
}

/** None of a text that is no record. */
export function readLoginAction(action: string): LoginAction | undefined {
  const json = fromJson(action);
  if (!isRecord(json)) return undefined;
  const uiName = text(json['uiName']);
  const isRoute = json['redirectType'] === 'route' && !text(json['serviceName']) && uiName !== '';
  return { signsIn: !isRoute, uiName, uInfo: json['uInfo'] ?? '' };
}
