/*
 * Collects name, designation and email for a first profile and sends them to the server. Linking
 * through the dialog fills the form from the session's profile and marks the employee as linked;
 * otherwise the fields are typed by hand. Both ways end in the same submit, which differs in its
 * loader and in whether the mobile number of the sign-in goes along. A success leads on to the
 * profile page.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatCheckbox } from '@angular/material/checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { LinkDialogs } from '../link-dialogs/link-dialogs.service';

/** Completes the profile of an employee who has none yet, from a linked ULVO ID or by hand. */
@Component({
  selector: 'app-ulvo',
  imports: [
    AccountFieldComponent,
    ErrorAlertComponent,
    MatCheckbox,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
  ],
  providers: [AccountActions],
  template: `
    <app-error-alert [(error)]="actions.error" />
    <form class="account-form" [formGroup]="form" (ngSubmit)="formSubmit()">
      <mat-checkbox [checked]="ulvoLinked()" (change)="openDialog($event.source)">
        {{ 'ULVO_LINK' | translate }}
      </mat-checkbox>
      <app-account-field field="fullName" [control]="form.controls.name" />
      <app-account-field field="designation" [control]="form.controls.desig" />
      <app-account-field field="email" [control]="form.controls.email" />
      <app-submit-button label="SUBMIT_BTN" />
      <p class="other-way">{{ 'ULVO_FOOTER' | translate }}</p>
    </form>
  `,
  styleUrl: '../../account-forms/account-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UlvoComponent {
  private readonly controller = inject(ReqResControllerService);
  private readonly dialogs = inject(LinkDialogs);
  private readonly requests = inject(AccountRequests);
  private readonly routes = inject(CustomRouteService);
  private readonly user = inject(User);

  /** The number that the employee signed in with. */
  private readonly signIn = inject(SharedDataService).current.data as { mobileNo: string };

  protected readonly actions = inject(AccountActions);
  /**
   * Set once linking has succeeded and not taken back afterwards; the checkbox, the loader and the
   * fields of the request depend on it.
   */
  protected readonly ulvoLinked = signal(false);
  /** Takes what the profile takes later: a name that the servers know may have any letters, and not everybody has an address. */
  protected readonly form = inject(NonNullableFormBuilder).group({
    name: ['', [Validators.required, Validators.pattern(/\S/)]],
    desig: ['', Validators.required],
    email: '',
  });

  /**
   * A click has already flipped the box by itself. The binding in the template writes only when
   * ulvoLinked changes, so the box must be put back by hand: to empty before linking, to ticked
   * when a linked employee clicks again. That second click opens the dialog once more.
   */
  protected async openDialog(box: MatCheckbox): Promise<void> {
    // Ticked means linked, not asked for.
    box.checked = this.ulvoLinked();
    // A dialog that ends without a link leaves the form and the mark as they were.
    if (!(await this.dialogs.linkUlvo())) return;
    this.ulvoLinked.set(true);
    // Read after the dialog, not before, to get the profile as it stands once the link is made. If
    // there is none, the typed values stay, though the employee counts as linked.
    const profile = this.user.getProfile();
    if (profile) {
      this.form.setValue({ name: profile.getName(), desig: profile.getDesig(), email: profile.getEmail() });
    }
  }

  protected formSubmit(): void {
    // A name of blanks alone stops here: required accepts it, but the pattern wants at least one
    // other character. An empty email passes.
    if (this.form.invalid) return;
    const isLinked = this.ulvoLinked();
    // A linked employee sends name, desig and email; one who isn't linked sends these and
    // mobileNo.
    const fields = { ...this.form.getRawValue(), ...(isLinked ? {} : { mobileNo: this.signIn.mobileNo }) };
    this.actions.run({
      loader: isLinked ? 'UPDATE_LOADER' : 'ULVO_ADD_LOADER',
      send: () => this.controller.updateProfile(this.requests.updateProfile(fields)),
      done: () => this.routes.push(URLMapping.PROFILE, true),
      failure: 'toast and banner',
    });
  }
}
