import { Injectable, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { Observable, map } from 'rxjs';
import { Raw, text } from '../../../core/request/answer';
import { readableFailure } from '../../../core/request/readable-failure';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { P2ErrorService } from '../../core/request/p2-error.service';
import { P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { p2Session, signedInUser } from '../../core/state/storage-keys';
import { ChildRows } from '../child-rows/child-rows';
import { ChildSteps } from '../child-step/child-steps';
import { HashType } from '../../../form-engine/form/field';
import { ListOption } from '../../../form-engine/form/form-metadata';
import { FormServices } from '../../../form-engine/form/form-services';
import { readOptions } from '../../../form-engine/form/read-form';
import { HeldFiles } from './kinds/file/held-files';
import { Proofs } from './proofs';

/** Administrators set it in the midst of signing in, and the servers want to know whose it is. */
const SECOND_PASSWORD = 'pvx.l2password.set';

/** What a form screen shares with all that is drawn inside it. Each screen provides its own. */
@Injectable()
export class P2GenericFormService extends FormServices {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly dialogs = inject(P2DialogsService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly translate = inject(TranslateService);
  private readonly errors = inject(P2ErrorService);

  readonly unwanted = inject(P2ConfigService).unwantedCharacters();

  readonly children = new ChildSteps(this);
  /** What a search of child records has found last. */
  readonly rows = signal<ChildRows | undefined>(undefined);
  readonly proofs = new Proofs();
  /** The form stands on the screen itself, not on a card. */
  readonly isPlain = signal(false);
  /** Counts on whenever another form is chosen, and when it comes. */
  switches = 0;
  private readonly files = new Map<string, HeldFiles>();
  private readonly isForSignIn = inject(ActivatedRoute).snapshot?.queryParamMap.get('id') === SECOND_PASSWORD;

  /** Those of a file field. */
  filesOf(id: string): HeldFiles {
    const held = this.files.get(id) ?? new HeldFiles(id);
    this.files.set(id, held);
    return held;
  }

  service(id: string, payload: Raw): Observable<Raw> {
    return this.requests.getServiceWise(id, payload);
  }

  userRecord(): Raw | undefined {
    return this.isForSignIn ? p2Session.get('u_data') : signedInUser();
  }

  /** The portal is English, whatever language the rest of the app speaks. */
  text(key: string): string {
    return text(this.translate.instant(key, undefined, 'eng'));
  }

  showToast(message: string): void {
    this.dialogs.showToast(message);
  }

  clearToast(): void {
    this.dialogs.clearToast();
  }

  async alert(title: string, message: string, good: boolean): Promise<void> {
    await this.dialogs.infoalert(title, '', message, 'OK', { flag: good });
  }

  seal(secret: string, type: HashType): string | Promise<string> {
    switch (type) {
      case 'md5':
        return this.cryptography.convertStringToMD5String(secret);
      case 'sha512':
        return this.cryptography.convertStringToSha512String(secret);
      case 'RSA':
        return this.cryptography.encryptWithRSAPublicKey(secret);
    }
  }

  protected list(id: string, req: Raw): Observable<ListOption[] | string> {
    return this.requests.getLov({ id, req }).pipe(
      map(({ status, data, errDesc }) => {
        const isSuccess = status === 'S';
        if (isSuccess && data) return readOptions(data);
        const reason = data ? this.errors.parseMsg(errDesc) : 'No Data Found';
        if (!isSuccess) this.showToast(reason);
        return reason;
      }),
      readableFailure(),
    );
  }
}
