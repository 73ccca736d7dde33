import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButton } from '@angular/material/button';
import { Router } from '@angular/router';
import { fromJson, record, text } from '../../core/request/answer';
import { P2OtpComponent } from '../core/widgets/code-entry/p2-otp.component';
import { P2OtpService } from '../core/widgets/code-entry/p2-otp.service';

const CODE_TYPE = '60';

/** Takes an administrator's code. Its digest goes along with whatever is asked of the servers next. */
@Component({
  selector: 'app-admin-login',
  imports: [MatButton, P2OtpComponent],
  template: `
    <h1>ADMIN</h1>
    <div class="columns">
      <img src="assets/p2-images/recovery.svg" alt="" width="240" height="240" />
      <div class="card" [class.given]="entry.complete()">
        <p2-otp #entry />
        <button matButton="outlined" type="button" (click)="goBack()">Back</button>
      </div>
    </div>
  `,
  styles: `
    .columns {
      display: grid;
      gap: 24px;
      align-items: center;
      margin-top: 16px;
    }

    img {
      justify-self: center;
      max-width: 100%;
    }

    .card {
      display: grid;
      gap: 16px;
      padding: 16px;
    }

    .given {
      outline: 2px solid var(--success-color);
    }

    @media (width >= 600px) {
      .columns {
        grid-template-columns: 2fr 3fr;
      }
    }
  `,
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AdminLoginComponent {
  private readonly location = inject(Location);

  constructor() {
    const mobileNo = text(fromJson(text(record(this.location.getState())['data'])));
    if (!mobileNo) void inject(Router).navigateByUrl('/p2-login', { replaceUrl: true });
    else inject(P2OtpService).generateOTP(mobileNo, CODE_TYPE).pipe(takeUntilDestroyed()).subscribe();
  }

  protected goBack(): void {
    this.location.back();
  }
}
