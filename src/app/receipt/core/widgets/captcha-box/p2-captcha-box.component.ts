/*
 * Fetches a captcha picture and keeps the session in step with it. `loadNewCaptcha` starts a
 * round, on creation and whenever another picture is wanted: it empties field and picture, tells
 * the parent and sends the request. `show` ends the round by storing the new picture's id and
 * expiry, and `answer` stores the digest of what was typed. The parent follows through the outputs
 * and calls `tellMissing` when there is no answer.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, OnInit, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { mdiRefresh } from '@mdi/js';
import { Subscription } from 'rxjs';
import { IconComponent } from '../../../../core/icon/icon.component';
import { followControl } from '../../../../core/inputs/follow-control';
import { FieldModule } from '../../../../core/inputs/field.module';
import { record, textsOf } from '../../../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../../../core/request/server-text';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { p2Session } from '../../state/storage-keys';

/**
 * Needed for `isAnswered`, since the control's own validator is content with a shorter text.
 */
const ANSWER_LENGTH = 6;

/** Leaves the digest of the answer in the session, from where the next request carries it to the server. */
@Component({
  selector: 'captcha-box',
  imports: [FieldModule, IconComponent, MatButton, ReactiveFormsModule],
  templateUrl: './p2-captcha-box.component.html',
  styleUrl: './p2-captcha-box.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2CaptchaBoxComponent implements OnInit {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly destroyRef = inject(DestroyRef);

  /** The answer, at every change. */
  readonly captchaButtonEvent = output<string>();
  /** The emptied answer, whenever a new picture is asked for. */
  readonly captchaRefreshEvent = output<string>();

  /** The answer is as long as the picture's text. */
  readonly isAnswered = signal(false);

  protected readonly captchaBase64Text = signal('');
  protected readonly captchaValue = new FormControl('', { nonNullable: true, validators: Validators.required });
  protected readonly refreshIcon = mdiRefresh;

  /**
   * The latest request, kept so that the next one can cancel it.
   */
  private loading?: Subscription;

  constructor() {
    // The control stays the same for good, so a constant signal around it will do.
    followControl(signal(this.captchaValue));
  }

  /** The form was to be sent without it. */
  tellMissing(): void {
    // Material shows a field's error once the control is both invalid and touched.
    this.captchaValue.markAsTouched();
  }

  ngOnInit(): void {
    this.loadNewCaptcha();
  }

  loadNewCaptcha(): void {
    this.captchaValue.reset();
    this.isAnswered.set(false);
    this.captchaBase64Text.set('');
    // Told before the request goes out, so a parent can drop its copy of the answer whatever the
    // reply will be.
    this.captchaRefreshEvent.emit('');
    // The id that is kept must be that of the picture shown.
    this.loading?.unsubscribe();
    this.loading = this.requests
      .generateCaptcha()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ data, errDesc }) => {
          // A reply can arrive and still hold no picture. Then the server's own reason is shown,
          // or the general text if that is missing or empty.
          const captcha = textsOf(record(data), 'captcha', 'id', 'expires_in');
          if (captcha.captcha) this.show(captcha);
          else this.dialogs.showToast(errDesc || SOMETHING_WENT_WRONG);
        },
        error: (text: string) => this.dialogs.showToast(text),
      });
  }

  protected answer(): void {
    const { value } = this.captchaValue;
    // Unfinished answers are digested too: after two characters the session holds the digest of
    // those two. Whether the length is right is told by `isAnswered` alone.
    p2Session.set('c_data_3', this.cryptography.convertStringToSha512String(value));
    this.isAnswered.set(value.length === ANSWER_LENGTH);
    this.captchaButtonEvent.emit(value);
  }

  /**
   * The digest goes when the id changes, as it would otherwise be sent as the answer to a picture
   * it was not typed for.
   */
  private show({ captcha, id, expires_in }: Record<'captcha' | 'id' | 'expires_in', string>): void {
    this.captchaBase64Text.set(captcha);
    p2Session.set('c_data_1', id);
    p2Session.set('c_data_2', expires_in);
    p2Session.remove('c_data_3');
  }
}
