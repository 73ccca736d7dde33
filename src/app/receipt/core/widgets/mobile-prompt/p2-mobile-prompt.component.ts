/*
 * Offers the store pages of the phone app in a bottom sheet, or going on in the browser. Each
 * button closes the sheet, and some do one thing more: open an address, or note that the user
 * wants no more reminders. No result is passed to `dismiss`, so whoever opened the sheet learns of
 * that wish from the stored entry, not from the sheet.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_BOTTOM_SHEET_DATA, MatBottomSheetRef } from '@angular/material/bottom-sheet';
import { MatListModule } from '@angular/material/list';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { OutsideAddress } from '../../navigation/outside-address.service';
import { p2Local } from '../../state/storage-keys';

/** Suggests the phone app. Its data says whether the user may ask not to be reminded again. */
@Component({
  selector: 'mobile-bottom-sheet-prompt',
  imports: [MatListModule],
  template: `
    <h2>Pavex 2.0 is best viewed on the mobile app.</h2>
    <mat-action-list>
      <button mat-list-item (click)="openLink(environment.androidStorePage)">Download from Play Store (Android)</button>
      <mat-divider />
      <button mat-list-item (click)="openLink(environment.iosStorePage)">Download from App Store (iOS)</button>
      <mat-divider />
      <button mat-list-item (click)="sheet.dismiss()">Continue on Browser</button>
      @if (canBeDismissed) {
        <mat-divider />
        <button mat-list-item class="never" (click)="saveNoAppPreference()">Do not remind me again</button>
      }
    </mat-action-list>
  `,
  styles: `
    h2 {
      margin: 16px 16px 8px;
      font: var(--mat-sys-title-medium);
    }

    mat-action-list {
      --mat-list-list-item-label-text-size: 0.875rem;
      --mat-list-list-item-label-text-tracking: 0;
    }

    .never {
      --mat-list-list-item-label-text-color: var(--mat-sys-error);
      --mat-list-list-item-hover-label-text-color: var(--mat-sys-error);
      --mat-list-list-item-focus-label-text-color: var(--mat-sys-error);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2MobilePromptBottomSheet {
  private readonly outside = inject(OutsideAddress);
  protected readonly environment = inject(ENVIRONMENT);
  protected readonly sheet = inject<MatBottomSheetRef>(MatBottomSheetRef);
  /**
   * A sheet that is opened without data gets null here, which hides the last button just as false
   * does.
   */
  protected readonly canBeDismissed = inject<boolean>(MAT_BOTTOM_SHEET_DATA);

  protected openLink(address: string): void {
    this.sheet.dismiss();
    this.outside.open(address);
  }

  protected saveNoAppPreference(): void {
    this.sheet.dismiss();
    // Only this choice leaves a mark. Going on in the browser or to a store page stores nothing
    // here, so neither counts as a wish to be left alone.
    p2Local.set('mobile-warning-dismissed', 'Y');
  }
}
