import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
import { Raw, isYes, neededRows, neededText, text, textsOf } from '../../core/request/answer';
import { SelfServiceRequest } from '../application/acting-user';
import { ApplicationServer } from '../application/application-server';
import { LoanForwardingAuthority } from '../application/row-choice/choice-dialogs';
import { LOVMAPPING } from './records/loan-codes';
import { toEarlierSanction, toLoanRecord, toSanction } from './records/loan-record';

/** An entry of a list, in the server's words. */
export interface LoanOption {
  value: string;
  name: string;
  /** The value as the server gave it, and wants it back. */
  given: unknown;
}

export function givenValue(value: string, options: readonly LoanOption[]): unknown {
  return options.find((option) => option.value === value)?.given ?? value;
}

export function nameOf(value: string, options: readonly LoanOption[]): string | undefined {
  return options.find((option) => option.value === value)?.name;
}

/** What can be lent, and within which limits. */
export interface LoanSubtype extends LoanOption {
  description: string;
  isRefundable: boolean;
  /** Nothing where the server names no limit. */
  maxAmount: string | undefined;
  principalInstalments: string | undefined;
  /** As the server sent it. */
  interestInstalments: unknown;
}

const toOption =
  (value: string, name: string) =>
  (row: Raw): LoanOption => ({ value: text(row[value]), name: text(row[name]), given: row[value] });

function toSubtype(row: Raw): LoanSubtype {
  return {
    ...toOption('int_loan_advance_install_id', 'refundable_flag')(row),
    description: text(row['loan_desc']),
    isRefundable: isYes(row['refundable_flagd']),
    maxAmount: text(row['max_loan_amt']) || undefined,
    principalInstalments: text(row['installment_prin_no']) || undefined,
    interestInstalments: row['installment_int_no'],
  };
}

function toAuthority(row: Raw): LoanForwardingAuthority {
  return textsOf(
    row,
    'loanForwardingAuthId',
    'loanForwardingAuthName',
    'loanSanctioningAuthorityPost',
    'loanSanctioningAuthorityRoleAbbr',
  );
}

const BY_REQUEST = { requestId: 'req_id', user: 'login_user_id' };
const EARLIER = { loan: 'loan_id', employee: 'int_employee_id', user: 'login_user_id', category: 'loan_type_abbr' };

/** Stands between the loan screen and its servers. */
@Injectable({ providedIn: 'root' })
export class LoanService extends ApplicationServer {
  // What choices set off: null after a failure, which a toast tells.

  readonly getCategories = this.choices(LOVMAPPING.LOANTYPE, {}, toOption('loan_desc_abbr', 'loan_description'));
  readonly getTypes = this.choices(
    LOVMAPPING.LOANSUBTYPE,
    { employee: 'intEmpId', category: 'loanTypeAbbr' },
    toOption('loan_type', 'loan_type_desc'),
  );
  readonly getSubtypes = this.choices(
    LOVMAPPING.LOANDETAILS,
    {
      service: 'in_int_srv_id',
      group: 'in_int_grp_id',
      employment: 'in_int_employment_type',
      type: 'in_int_loan_advance_type_id',
    },
    toSubtype,
  );
  readonly getPurposes = this.choices(
    LOVMAPPING.LOANPURP,
    { type: 'in_int_loan_type_id', subtype: 'in_int_loan_install_id', reason: 'in_reason' },
    toOption('int_loan_advance_purpose_id', 'loan_advance_purpose'),
  );

  readonly getApplication = this.first(this.lookup(LOVMAPPING.GET_LOAN_APPID, BY_REQUEST, toLoanRecord));
  /** No row while no sanction is stored. */
  readonly getSanctions = this.lookup(LOVMAPPING.GET_LOAN_SANCTION_DETAILS, BY_REQUEST, toSanction);
  /** Those that the system knows. They are shown if they come. */
  readonly getEarlierSanctions = this.orEmpty(
    this.lookup(LOVMAPPING.PREV_SANCTION_LIST_SYSTEM, EARLIER, toEarlierSanction),
  );
  /** They go back with the application, and would be lost with an answer that didn't come. */
  readonly getRecordedSanctions = this.lookup(LOVMAPPING.PREV_SANCTION_LIST_MANUAL, EARLIER, toEarlierSanction);

  readonly getAuthorities = this.record(
    ({ req }) => this.server.loanForwardList(req),
    ({ EmployeeLoanSancList }) => neededRows(EmployeeLoanSancList).map(toAuthority),
  );

  readonly save = this.submission(
    (request) => this.send(request),
    ({ loanAppIdPk, requestId, loanAppId }) => {
      [loanAppIdPk, requestId, loanAppId].forEach(neededText);
      return { loanAppIdPk, requestId, loanAppId };
    },
  );
  // These say no more than that they were accepted.
  readonly decide = this.accepted((request) => this.send(request));
  readonly sanction = this.accepted(({ req }) => this.server.sanctionLoan(req));

  private send({ req }: SelfServiceRequest): Observable<unknown> {
    return this.server.applyLoan(req as { data: { loanTypeAbbr?: string } });
  }

  private accepted(send: (request: SelfServiceRequest) => Observable<unknown>) {
    return this.submission(
      (request) => send(request).pipe(map((answer) => ({ answer }))),
      ({ answer }) => {
        if (!answer) throw new TypeError('The answer is empty');
      },
    );
  }

  private choices<Key extends string, Row>(id: string, keys: Record<Key, string>, toRow: (raw: Raw) => Row) {
    return this.orNull(this.lookup(id, keys, toRow), { toast: true });
  }
}
