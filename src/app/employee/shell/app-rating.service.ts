/*
 * Sends the native side one fixed set of settings and wordings for a rating prompt, with the store
 * and feedback addresses taken from the environment. Nothing comes back, so a caller can't learn
 * from it whether a prompt was shown.
 */
import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../core/environment/environment';
import { RatingPrompt } from '../../native/contract';
import { NativeService } from '../../native/native.service';

/**
 * The texts leave here with %@ still in them; the app's name travels beside them as appName.
 */
const TEXTS: RatingPrompt['texts'] = {
  title: 'Would you mind rating %@?',
  message: 'It won’t take more than a minute and helps to promote our app. Thanks for your support!',
  cancel: 'No, Thanks',
  later: 'Remind Me Later',
  rate: 'Rate It Now',
  yes: 'Yes!',
  no: 'Not really',
  question: 'Do you like using %@',
  feedback: 'Mind giving us some feedback?',
};

/** Asks the phone to prompt for a rating; its own count of uses decides whether it does. */
@Injectable({ providedIn: 'root' })
export class AppRating {
  private readonly native = inject(NativeService);
  private readonly environment = inject(ENVIRONMENT);

  rateUs(): void {
    const { iosStorePage, androidStoreAddress, feedbackAddress } = this.environment;
    this.native.tell('App.promptForRating', {
      appName: 'ZuKavo',
      usesUntilPrompt: 5,
      promptForNewVersion: false,
      inAppReview: true,
      iosStoreId: iosStorePage,
      androidStoreId: androidStoreAddress,
      feedbackAddress,
      texts: TEXTS,
      buttonOnShow: 1,
    });
  }
}
