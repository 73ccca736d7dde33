import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, catchError, defer, firstValueFrom, of, switchMap, take, timeout } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { DialogsService } from '../../core/dialogs/dialogs.service';

export type Language = 'eng' | 'ben';

export interface LanguageQuestion {
  title: string;
  message: string;
  okTxt: string;
  cancelTxt: string;
}

/** A table that is slow to come must not hold up the app: its texts follow when it is there. */
const LONGEST_WAIT = 3000;

/** The one way in which the language of the app's texts changes. */
@Injectable({ providedIn: 'root' })
export class LanguageChoice {
  private readonly config = inject(Config);
  private readonly dialogs = inject(DialogsService);
  private readonly translate = inject(TranslateService);

  /** Asks, then switches and stores. True when the language has changed. */
  async change(language: Language, { title, message, okTxt, cancelTxt }: LanguageQuestion): Promise<boolean> {
    if (!(await this.dialogs.confirm(title, message, okTxt, cancelTxt))) return false;
    this.config.setLang(language);
    await firstValueFrom(this.show(language));
    return true;
  }

  /** Switches to the language kept on the device, if there is one. Yields once, when the app can go on. */
  restore(): Observable<unknown> {
    return this.config.isLangLoaded.pipe(
      take(1),
      switchMap(() => (this.config.getLang() ? this.show(this.config.getLang()) : of(undefined))),
    );
  }

  private show(language: string): Observable<unknown> {
    return defer(() => this.translate.use(language)).pipe(
      take(1),
      timeout(LONGEST_WAIT),
      catchError(() => of(undefined)),
    );
  }
}
