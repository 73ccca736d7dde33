/*
 * Shows one card for each language and passes the picked one to LanguageChoice, along with the
 * wording of a confirmation. Only a reported change leads on to the landing page.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { Language, LanguageChoice } from '../../language-choice/language-choice.service';

interface LanguageCard {
  code: Language;
  name: string;
  picture: string;
}

@Component({
  selector: 'app-language',
  templateUrl: './language.component.html',
  styleUrl: './language.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LanguageComponent {
  private readonly choice = inject(LanguageChoice);
  private readonly routes = inject(CustomRouteService);

  protected readonly cards: readonly LanguageCard[] = [
    { code: 'eng', name: 'English', picture: 'assets/images/Eng.svg' },
    { code: 'ben', name: 'Bengali', picture: 'assets/images/ben.svg' },
  ];

  /**
   * The card's name goes into the question and its code into the change, so the Bengali card asks
   * "Do you want to proceed with Bengali?" and passes on 'ben'.
   */
  protected async setLang({ code, name }: LanguageCard): Promise<void> {
    const changed = await this.choice.change(code, {
      title: 'Confirm',
      message: `Do you want to proceed with ${name}?`,
      okTxt: 'OK',
      cancelTxt: 'CANCEL',
    });
    // Without a change the cards stay, and another can be picked.
    if (changed) this.routes.push(URLMapping.LANDING, true);
  }
}
