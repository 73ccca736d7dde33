/*
 * Edits name, designation and email of an existing profile, one field at a time. The form starts
 * from the profile as the screen found it; toggle() and endEditing() decide which field takes
 * input, and formSave() sends all three values whatever was changed. After a success the session's
 * profile is brought up to date first and then the drawer is told to refresh.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { MatIconButton } from '@angular/material/button';
import { mdiPencilOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';

/**
 * Kept as const so that FieldName below is the union of these three names and not just string. The
 * names must match the controls of the form.
 */
const FIELDS = [
  { name: 'name', label: 'FULL_NAME_FORM' },
  { name: 'desig', label: 'DESIGNAION_FORM' },
  { name: 'email', label: 'EMAILID_FORM' },
] as const;

type FieldName = (typeof FIELDS)[number]['name'];

@Component({
  selector: 'app-update-profile',
  imports: [FieldModule, IconComponent, MatIconButton, ReactiveFormsModule, SubmitButtonComponent, TranslatePipe],
  providers: [AccountActions],
  templateUrl: './update-profile.component.html',
  styleUrls: ['../../account-forms/account-form.scss', './update-profile.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UpdateProfileComponent {
  private readonly actions = inject(AccountActions);
  private readonly controller = inject(ReqResControllerService);
  private readonly requests = inject(AccountRequests);
  private readonly sharedData = inject(SharedDataService);
  private readonly user = inject(User);

  /** As it was when the screen opened. */
  private readonly profile = this.user.getProfile();

  protected readonly icon = mdiPencilOutline;
  protected readonly fields = FIELDS;
  protected readonly mobileNo = this.profile?.getMobileNo() ?? '';
  /** The one field that takes input; all others are read-only. */
  protected readonly editing = signal<FieldName | undefined>(undefined);

  protected readonly form = inject(NonNullableFormBuilder).group({
    name: this.profile?.getName() ?? '',
    desig: this.profile?.getDesig() ?? '',
    email: this.profile?.getEmail() ?? '',
  });

  /**
   * Opens the field, or closes it if it is the open one. With name open, toggle('email') moves the
   * editing to email in one step, and a second toggle('email') leaves all fields read-only.
   */
  protected toggle(name: FieldName, field: HTMLInputElement): void {
    const isDone = this.editing() === name;
    this.editing.set(isDone ? undefined : name);
    // Ahead of the next rendering: keyboards come up only for a field that takes input when it gets the focus.
    field.readOnly = isDone;
    field.focus();
  }

  /**
   * Closes a field only while it is still the open one. If toggle() has moved on from name to
   * email, a late call for name leaves email open.
   */
  protected endEditing(name: FieldName): void {
    if (this.editing() === name) this.editing.set(undefined);
  }

  protected formSave(): void {
    // Taken once, so that the request and the session's profile get the same values even if the
    // form changes in between.
    const edited = this.form.getRawValue();
    this.actions.run({
      loader: 'UPDATE_LOADER',
      send: () => this.controller.updateProfile(this.requests.updateProfile(edited)),
      // The report isn't awaited, so the session is updated without waiting for the user to read
      // it.
      done: () => {
        void this.actions.reportSuccess('INFO_UPDATE_STATUSTXT', 'INFO_MSG_PROFILE_UPDATED');
        // What was edited replaces the old values, and the rest of the record, which the form
        // doesn't show, is kept. Without an earlier profile the new one holds just these three
        // fields.
        this.user.setProfile({ ...this.profile?.record, ...edited });
        // Has to follow setProfile, or a listener that reads the user at once would still find the
        // old profile.
        this.sharedData.update({ listener: 'refreshDrawer' });
      },
    });
  }
}
