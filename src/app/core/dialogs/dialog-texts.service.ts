import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Observable, firstValueFrom } from 'rxjs';

/** The dialogs' own texts, in the chosen language. */
@Injectable({ providedIn: 'root' })
export class DialogTexts {
  private readonly translate = inject(TranslateService);

  /** In the order asked for, so that they spread into a dialog's arguments. Waits for the language's table. */
  async of<const Keys extends readonly string[]>(...keys: Keys): Promise<{ -readonly [At in keyof Keys]: string }> {
    const names = keys.map((key) => `DIALOG.${key}`);
    const texts = await firstValueFrom(this.translate.get(names) as Observable<Record<string, string>>);
    return names.map((name) => texts[name]) as { -readonly [At in keyof Keys]: string };
  }
}
