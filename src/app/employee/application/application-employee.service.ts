/*
 * Fetches one employee's basic details and keeps them in a signal, from which the rows of a
 * read-only panel are computed. The id is read from the session once, at creation: from the extras
 * of an applicant, otherwise from the application that was taken. An answer to `fetch` lands in
 * `details`, and `fields` follows by itself.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { Observable, tap } from 'rxjs';
import { texts } from '../../core/request/answer';
import { ApplicationServer } from './application-server';
import { ApplicationSession } from './application-session';
import { ReadonlyField } from './fields/readonly-fields.component';

/** Under the server's names. */
const FIELDS = [
  'employee_no',
  'int_employee_id',
  'emp_first_name',
  'emp_department_name',
  'emp_department_id',
  'emp_designation_name',
  'emp_designation_id',
  'emp_service_id',
  'employee_group_id',
  'employment_type_id',
  'outstanding_principal',
] as const;

export type EmployeeBasicDetails = Record<(typeof FIELDS)[number], string>;

/** Whose loan or travel claim it is. */
@Injectable()
export class ApplicationEmployee extends ApplicationServer {
  /**
   * Has to stay above `id`: initializers run in order, and that one reads the session.
   */
  private readonly session = inject(ApplicationSession);

  /** The internal id; empty for an authority that opened no stored application. */
  readonly id = (this.session.isApplicant ? this.session.extras?.getEmpId() : this.session.taken?.empId) ?? '';
  /** None until it has been fetched. */
  readonly details = signal<EmployeeBasicDetails | undefined>(undefined);

  /** For the first panel of an application. */
  readonly fields = computed((): ReadonlyField[] => {
    // Until an answer has come the four rows are there already, with undefined values.
    const details = this.details();
    return [
      { label: 'EMPLOYEE_NUMBER', value: details?.employee_no },
      { label: 'EMPLOYEE_NAME', value: details?.emp_first_name },
      { label: 'EMPLOYEE_DEPT', value: details?.emp_department_name },
      { label: 'EMPLOYEE_DESIG', value: details?.emp_designation_name },
    ];
  });

  /**
   * Each name is mapped to itself, so records keep the server's keys. `first` turns an empty list
   * into a failure.
   */
  private readonly ask = this.first(
    this.lookup(
      'empBasicDtlsAfterLoanApp',
      { employee: 'in_int_employee_id', application: 'in_int_loan_adv_application_id', user: 'in_user_id_int' },
      (row) => texts(row, Object.fromEntries(FIELDS.map((field) => [field, field]))) as EmployeeBasicDetails,
    ),
  );

  /**
   * `details` is set only while someone subscribes; a failure leaves the earlier value.
   */
  fetch(): Observable<EmployeeBasicDetails> {
    return this.ask({ employee: this.id, application: '', user: '' }).pipe(tap((details) => this.details.set(details)));
  }
}
