/*
 * Shows an alert with a button for trying again, and leaves the loading itself to the component
 * around it.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { FormServices } from '../../form/form-services';

/** Says under a field that its list could not be had, and offers another try. */
@Component({
  selector: 'app-lost-list',
  imports: [MatButton],
  template: `
    <span class="fault" role="alert">{{ services.text('LIST_NOT_LOADED') }}</span>
    <button matButton type="button" (click)="retry.emit()">{{ services.text('DIALOG.ERROR_STATUS') }}</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LostListComponent {
  /**
   * Carries no value: whoever listens has to know which list to load. The button's type keeps the
   * press from submitting a surrounding form.
   */
  readonly retry = output();
  protected readonly services = inject(FormServices);
}
