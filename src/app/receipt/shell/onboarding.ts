/*
 * Offers a list of features in a dialog and remembers the confirmation in local storage.
 */
import { inject } from '@angular/core';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { p2Local } from '../core/state/storage-keys';

const FEATURES = [
  'Single debit multiple credit',
  'Repay feature',
  'Update challan',
  'Barcode and QR Code based encrypted challan',
  'Defacement feature',
  'Reversal of defacement feature',
  'Payment for stamp vendor',
];

/** Shows what is new until the user has confirmed it once. */
export function offerOnboarding(): void {
  // The mere presence of the key counts, whatever its value.
  if (p2Local.has('firstLoad')) return;
  const list = `<ul>${FEATURES.map((feature) => `<li>${feature}</li>`).join('')}</ul>`;
  // Needs an injection context. A dialog left unconfirmed stores nothing, so the next call offers
  // it again.
  void inject(P2DialogsService)
    .onboardDialog('Latest Features of PAVEX 2.0', list, 'Continue To PAVEX 2.0')
    .then((isConfirmed) => isConfirmed && p2Local.set('firstLoad', 'true'));
}
