/*
 * Keeps one role of a user together with what is loaded for it later. A Role starts with its
 * record alone; setModules and setExtras fill two signals, so that views reading the getters
 * follow.
 */
import { signal } from '@angular/core';
import { Module, ModuleTree, parseModules } from './module';

export interface RoleRecord {
  roleId: string;
  roleAbbr?: string;
  roleDesc?: string;
  officeId?: string;
  officeName?: string;
  subSystemDesc?: string;
  subSystemId?: string;
  taggedOffice?: string;
}

/** The employee identifiers of a role, under the server's own names: report fields are filled by name. */
export class Extras {
  constructor(readonly values: Readonly<Record<string, string | undefined>>) {}

  getEmpId = () => this.value('int_employee_id');
  getEmpNo = () => this.value('employee_no');
  getLoginId = () => this.value('login_id');
  getUserId = () => this.value('user_id');
  getRoleAbbr = () => this.value('role_abbr');
  getBcoCode = () => this.value('bco_code');
  getHeadOfcCode = () => this.value('head_office_code');
  getHeadOfcID = () => this.value('int_head_of_office_id');

  /**
   * Null and missing values give '', but 0 gives "0", since ?? lets it through.
   */
  value(key: string): string {
    return String(this.values[key] ?? '');
  }
}

export class Role {
  private readonly modules = signal<readonly Module[]>([]);
  /**
   * Undefined until setExtras has run, so callers of getExtras must allow for that.
   */
  private readonly extras = signal<Extras | undefined>(undefined);

  constructor(private readonly record: RoleRecord) {}

  getRoleId = () => String(this.record.roleId);
  getRoleAbbr = () => this.record.roleAbbr ?? '';
  getRoleDesc = () => this.record.roleDesc ?? '';
  getModules = () => this.modules();
  getExtras = () => this.extras();

  /**
   * Replaces the whole list; nothing of an earlier tree stays.
   */
  setModules(tree: ModuleTree): void {
    this.modules.set(parseModules(tree));
  }

  /**
   * A null record still gives an Extras, whose values all read as ''.
   */
  setExtras(record: unknown): void {
    this.extras.set(new Extras((record ?? {}) as Record<string, string>));
  }
}
