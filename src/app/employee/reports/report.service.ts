import { Injectable, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, Observable, firstValueFrom, map } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { countedLoader } from '../../core/dialogs/counted-loader';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { Raw, text } from '../../core/request/answer';
import { readableFailure } from '../../core/request/readable-failure';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { CSecurityService } from '../../core/security/csecurity.service';
import { User } from '../../core/employee-session/user';
import { HashType } from '../../form-engine/form/field';
import { ListOption } from '../../form-engine/form/form-metadata';
import { FormServices } from '../../form-engine/form/form-services';
import { readOptions } from '../../form-engine/form/read-form';

/** What the employee portal lends the form engine. Each reports screen provides its own. */
@Injectable()
export class ReportService extends FormServices {
  private readonly requests = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);
  private readonly security = inject(CSecurityService);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(User);

  readonly counted = countedLoader();
  /** The last failure, for the screen's banner. */
  readonly error = signal('');

  override readonly firstOptions = inject(Config).getSelectOptionLen();
  /** Reports take any character. */
  readonly unwanted = /(?!)/;

  /** No field of a report has one. */
  service(): Observable<Raw> {
    return EMPTY;
  }

  /** The employee's identifiers under the current role. */
  userRecord(): Raw | undefined {
    return this.user.getCurrentRole()?.getExtras()?.values;
  }

  text(key: string): string {
    return text(this.translate.instant(key));
  }

  showToast(message: string): void {
    this.dialogs.showToast(message);
  }

  async alert(title: string, message: string): Promise<void> {
    await this.dialogs.alert(title, message, this.text('DIALOG.OK_STATUS'));
  }

  /** Only the code of a high-security report is a secret here. */
  seal(secret: string, type: HashType): string | Promise<string> {
    return type === 'sha512' ? firstValueFrom(this.security.hashToSHA512(secret)) : secret;
  }

  /** A new attempt takes the last one's message away. */
  clearFailure(): void {
    this.error.set('');
    this.dialogs.clearToast();
  }

  fail(failure: unknown): void {
    const message = text(failure) || SOMETHING_WENT_WRONG;
    this.error.set(message);
    this.showToast(message);
  }

  protected list(id: string, req: Raw): Observable<ListOption[]> {
    return this.counted(this.requests.getLov({ id, req })).pipe(map(readOptions), readableFailure());
  }
}
