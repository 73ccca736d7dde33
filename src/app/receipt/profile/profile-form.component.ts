/*
 * Shows the stored profile, lets the user edit it, and saves the changes after a code has been
 * entered. UserProfile loads the details into a signal, and an effect puts them into the form.
 * generateOTP then asks for a code, canSave waits for a valid form and a complete code, and
 * updateProfileClicked has the changes reviewed before it saves them. Switching off the editing
 * and going back both pass through asksFirst, which compares the typed values with the stored
 * ones.
 */
import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatExpansionModule } from '@angular/material/expansion';
import { MatSlideToggle, MatSlideToggleChange } from '@angular/material/slide-toggle';
import { MatTooltip } from '@angular/material/tooltip';
import { askBeforeLeaving } from '../../core/app-exit/ask-before-leaving';
import { ENVIRONMENT } from '../../core/environment/environment';
import { controlState, enabledWhile } from '../../core/inputs/control-state';
import type { ListOption } from '../../form-engine/form/form-metadata';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { SessionWriter } from '../core/session/session-writer.service';
import { P2OtpComponent } from '../core/widgets/code-entry/p2-otp.component';
import { newSecretForm } from '../core/widgets/new-secret/new-secret-form';
import { NEW_SECRET } from '../core/widgets/new-secret/new-secret-settings';
import { NewSecretComponent } from '../core/widgets/new-secret/new-secret.component';
import { SecurityQuestionComponent } from '../core/widgets/security-question/security-question.component';
import { PersonalChoices } from '../personal-fields/personal-choices.service';
import { PersonalFieldsComponent } from '../personal-fields/personal-fields.component';
import { PERSONAL_FIELDS } from '../personal-fields/personal-field-table';
import { personalForm } from '../personal-fields/personal-form';
import { PortalBackKey } from '../shell/back-key.service';
import type { ProfileValues } from './changes';
import { UserProfile } from './user-profile.service';

/** What the servers keep of the user. It can be changed once the user has asked for that. */
@Component({
  selector: 'app-profile-form',
  imports: [
    MatButton,
    MatExpansionModule,
    MatSlideToggle,
    MatTooltip,
    NewSecretComponent,
    P2OtpComponent,
    PersonalFieldsComponent,
    SecurityQuestionComponent,
  ],
  templateUrl: './profile-form.component.html',
  styleUrl: './profile-form.component.scss',
  providers: [PersonalChoices, SessionWriter, UserProfile],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileFormComponent {
  protected readonly profile = inject(UserProfile);
  private readonly dialogs = inject(P2DialogsService);
  private readonly location = inject(Location);
  protected readonly isPin = inject(ENVIRONMENT).isMobileApp;

  protected readonly settings = NEW_SECRET.profile;
  protected readonly personal = personalForm('profile');
  protected readonly secret = newSecretForm(this.settings, this.isPin);
  protected readonly question = new FormControl<ListOption | null>(null);
  /**
   * Disabled controls do not count as invalid, so the answer is required only while a question is
   * chosen.
   */
  protected readonly answer = new FormControl(
    { value: '', disabled: true },
    { nonNullable: true, validators: Validators.required },
  );
  private readonly form = new FormGroup({
    personal: this.personal,
    secret: this.secret,
    question: this.question,
    answer: this.answer,
  });

  protected readonly isEditing = signal(false);
  protected readonly open = signal<'personal' | 'secrets'>('personal');
  private readonly code = viewChild(P2OtpComponent);
  /**
   * The same child as above, read as its element for scrolling and focus. Both are undefined while
   * no code entry is in the view.
   */
  private readonly codeEntry = viewChild<P2OtpComponent, ElementRef<HTMLElement>>(P2OtpComponent, { read: ElementRef });
  protected readonly isValid = controlState(
    () => this.form,
    () => this.form.valid,
  );
  /** What holds the changes back may be far away, or in the closed panel. */
  protected readonly faults = controlState(
    () => this.form,
    () => [
      ...PERSONAL_FIELDS.profile.filter(({ name }) => this.personal.controls[name].invalid).map(({ label }) => label),
      ...(this.secret.invalid ? [this.isPin ? 'QPIN' : 'Password'] : []),
      ...(this.answer.invalid ? ['Security answer'] : []),
    ],
  );
  /**
   * Without a code entry in the view there is no code to be complete, so nothing can be saved.
   */
  protected readonly canSave = computed(() => this.isValid() && Boolean(this.code()?.complete()));

  constructor() {
    this.question.valueChanges.subscribe((question) => {
      // Without a question the answer is emptied as well as disabled, because typed() reads its
      // value either way.
      if (question) this.answer.enable();
      else this.answer.reset({ value: '', disabled: true });
    });
    enabledWhile(this.personal, this.isEditing);
    effect(() => {
      // Only a new stored profile should start this again, so whatever showStored and the
      // listeners of the form read is kept out of the effect.
      if (this.profile.stored()) untracked(() => this.showStored());
    });
    // It comes in place of the button that had the focus, where a toast would cover it.
    afterRenderEffect(() => {
      const entry = this.codeEntry()?.nativeElement;
      entry?.scrollIntoView({ block: 'center' });
      // The browser would otherwise scroll by itself on focus and could undo the centring above.
      entry?.querySelector('input')?.focus({ preventScroll: true });
    });
    inject(PortalBackKey).askFirst(() => this.asksFirst(() => this.location.back()));
    askBeforeLeaving(() => true);
    this.load();
  }

  /**
   * By the time this runs the toggle has already moved. If there are changes it is set back to on,
   * as editing goes on while the question is open; isEditing has stayed true and so would not move
   * it. Without changes the form starts again at once.
   */
  protected toggleEditing({ checked, source }: MatSlideToggleChange): void {
    if (checked) {
      this.isEditing.set(true);
    } else if (this.asksFirst(() => this.startAgain())) source.checked = true;
    else this.startAgain();
  }

  protected goBack(): void {
    if (!this.asksFirst(() => this.location.back())) this.location.back();
  }

  /** Whether there are changes. Then it is the user who says that they may go. */
  private asksFirst(cancelled: () => void): boolean {
    // Goes by the values, not by whether a field was touched: an edit that was typed back to the
    // stored value needs no question.
    if (!this.profile.changesIn(this.typed()).length) return false;
    // Not awaited: the method returns true while the question is still open, and the action held
    // back is handed to the dialog. Callers must therefore not carry it out themselves on true.
    void this.dialogs.infoConfirm(
      'Warning',
      'There are unsaved changes.',
      'Do you want to continue without saving?',
      'Cancel',
      'Yes',
      { type: 'W', cancelled },
    );
    return true;
  }

  /**
   * Without changes no code is sent, and hasChanges has told the user why.
   */
  protected generateOTP(): void {
    if (this.hasChanges()) void this.profile.steps.run(() => this.profile.sendCode());
  }

  protected async updateProfileClicked(): Promise<void> {
    // Values and old secret are taken before the review is awaited, so what is saved is what was
    // reviewed, even if the form changes meanwhile.
    const typed = this.typed();
    const oldSecret = this.secret.controls.existing.value;
    // Checked again here, as edits may have been undone since the code was sent. A declined review
    // leaves the form as it is.
    if (!this.hasChanges() || !(await this.profile.review(typed))) return;
    await this.profile.steps.run(() => this.profile.save(typed, oldSecret));
  }

  private hasChanges(): boolean {
    const found = this.profile.changesIn(this.typed()).length > 0;
    if (!found) this.dialogs.showToast('There are no changes to save', 'Close');
    return found;
  }

  /**
   * Raw values include disabled controls; one that was left out would look emptied to changes().
   * The new secret goes under one of two names, and the other stays '' and so counts as unchanged.
   */
  private typed(): ProfileValues {
    const { secret } = this.secret.getRawValue();
    return {
      ...this.personal.getRawValue(),
      password: this.isPin ? '' : secret,
      qPin: this.isPin ? secret : '',
      securityQuestion: this.question.value,
      securityAnswer: this.answer.value,
    };
  }

  /**
   * The known values go back first, so the edits are gone without waiting for the servers.
   */
  private startAgain(): void {
    this.showStored();
    this.load();
  }

  private load(): void {
    void this.profile.steps.run(() => this.profile.load());
  }

  /** In place of whatever was typed. */
  private showStored(): void {
    this.isEditing.set(false);
    this.open.set('personal');
    // A code that was sent for the dropped edits does not carry over to the next ones.
    this.profile.isCodeSent.set(false);
    // The stored details become the default values, which the name rules compare with when they
    // next run; otherwise a stored name in another script would count as wrong. The secret, the
    // question and the answer are not given here and fall back to their own defaults.
    this.form.reset({ personal: this.profile.stored()?.details }, { overwriteDefaultValue: true });
  }
}
