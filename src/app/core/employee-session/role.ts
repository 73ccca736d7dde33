import { signal } from '@angular/core';
import { Raw, record, text } from '../request/answer';
import { Module, parseModules } from './module';

/** The employee identifiers of a role, under the server's own names: report fields are filled by name. */
export class Extras {
  constructor(readonly values: Raw) {}

  getEmpId = () => this.value('int_employee_id');
  getEmpNo = () => this.value('employee_no');
  getLoginId = () => this.value('login_id');
  getUserId = () => this.value('user_id');
  getRoleAbbr = () => this.value('role_abbr');
  getBcoCode = () => this.value('bco_code');
  getHeadOfcCode = () => this.value('head_office_code');
  getHeadOfcID = () => this.value('int_head_of_office_id');

  value(key: string): string {
    return text(this.values[key]);
  }
}

export class Role {
  private readonly modules = signal<readonly Module[]>([]);
  private readonly extras = signal<Extras | undefined>(undefined);

  constructor(private readonly raw: Raw) {}

  getRoleId = () => text(this.raw['roleId']);
  getRoleAbbr = () => text(this.raw['roleAbbr']);
  getRoleDesc = () => text(this.raw['roleDesc']);
  getModules = () => this.modules();
  getExtras = () => this.extras();

  setModules(tree: Raw): void {
    this.modules.set(parseModules(tree));
  }

  setExtras(extras: unknown): void {
    this.extras.set(new Extras(record(extras)));
  }
}
