/*
 * Runs the settings page, above all its choice of language. A chosen language is shown at once,
 * goes to LanguageChoice with the texts of a question to confirm, and then gives way to whatever
 * language the config holds. The AccountActions provided here also serves the security question
 * form inside the page.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { MatExpansionModule } from '@angular/material/expansion';
import { MatOption, MatSelect } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { Config } from '../../../core/employee-configuration/config';
import { FieldModule } from '../../../core/inputs/field.module';
import { UserType } from '../../../core/employee-session/user-type';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { Language, LanguageChoice } from '../../language-choice/language-choice.service';
import { MpinChangeComponent } from './mpin-change.component';
import { SecurityQuestionChangeComponent } from './security-question-change.component';

/**
 * The Record type demands a name for each Language, so a new one can't be forgotten here.
 */
const LANGUAGES: Record<Language, string> = { eng: 'English', ben: 'Bengali' };

@Component({
  selector: 'app-settings',
  imports: [
    FieldModule,
    MatExpansionModule,
    MatOption,
    MatSelect,
    MpinChangeComponent,
    SecurityQuestionChangeComponent,
    TranslatePipe,
  ],
  providers: [AccountActions],
  templateUrl: './settings.component.html',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SettingsComponent {
  private readonly config = inject(Config);
  private readonly choice = inject(LanguageChoice);

  protected readonly isEmployee = inject(User).getUserType() === UserType.KAVO_USER;
  /**
   * Gives { code: 'eng', name: 'English' } and then { code: 'ben', name: 'Bengali' }, in the order
   * of LANGUAGES.
   */
  protected readonly languages = Object.entries(LANGUAGES).map(([code, name]) => ({ code, name }));
  protected readonly selectedLang = signal(this.shownLang());

  /** The open panel. */
  protected readonly step = signal(0);

  protected async changeLang(code: Language): Promise<void> {
    // A signal that is set to the value it already has notifies nobody. Without this step, the set
    // at the end would do nothing after a refused change.
    this.selectedLang.set(code);
    await this.choice.change(code, {
      title: 'Select Language',
      message: `Do you want to select ${LANGUAGES[code].toLowerCase()}?`,
      okTxt: 'Ok',
      cancelTxt: 'Cancel',
    });
    this.selectedLang.set(this.shownLang());
  }

  private shownLang(): string {
    // An empty language falls back to English, too, which ?? would not do.
    return this.config.getLang() || 'eng';
  }
}
