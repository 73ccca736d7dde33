/*
 * Shows the terms and reports when the user wants to leave them. The back key ends in the same
 * close() that the template can call, so the host has a single event to listen to.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { ChangeDetectionStrategy, Component, DestroyRef, inject, output } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiClose } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { BackKey } from '../../shell/back-key.service';
import { FramedPageComponent } from '../framed-page/framed-page.component';

/** The terms, laid over the screen that asks for their acceptance. Its host removes it on `closed`. */
@Component({
  selector: 'app-accept-terms',
  imports: [CdkTrapFocus, FramedPageComponent, IconComponent, MatIconButton, TranslatePipe],
  templateUrl: './accept-terms.component.html',
  styleUrl: './accept-terms.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AcceptTermsComponent {
  readonly closed = output<true>();

  protected readonly closeIcon = mdiClose;

  constructor() {
    // takeOver() is called at once, and what it returns runs on destruction. Both inject() calls
    // need the injection context of the constructor.
    inject(DestroyRef).onDestroy(inject(BackKey).takeOver(() => this.close()));
  }

  protected close(): void {
    this.closed.emit(true);
  }
}
