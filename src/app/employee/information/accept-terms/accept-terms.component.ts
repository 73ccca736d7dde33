import { CdkTrapFocus } from '@angular/cdk/a11y';
import { ChangeDetectionStrategy, Component, DestroyRef, inject, output } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { DomSanitizer } from '@angular/platform-browser';
import { mdiClose } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { IconComponent } from '../../../core/icon/icon.component';
import { BackKey } from '../../shell/back-key.service';

/** The terms, laid over the screen that asks for their acceptance. Its host removes it on `closed`. */
@Component({
  selector: 'app-accept-terms',
  imports: [CdkTrapFocus, IconComponent, MatIconButton, TranslatePipe],
  templateUrl: './accept-terms.component.html',
  styleUrl: './accept-terms.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AcceptTermsComponent {
  readonly closed = output<true>();

  /** The site's own page: its address comes from the settings, never from outside. */
  protected readonly page = inject(DomSanitizer).bypassSecurityTrustResourceUrl(
    inject(ReqResControllerService).getTermsPageURL(),
  );
  protected readonly closeIcon = mdiClose;

  constructor() {
    inject(DestroyRef).onDestroy(inject(BackKey).takeOver(() => this.close()));
  }

  protected close(): void {
    this.closed.emit(true);
  }
}
