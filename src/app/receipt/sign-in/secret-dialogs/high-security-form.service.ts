import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ENVIRONMENT } from '../../../core/environment/environment';

/** Where administrators set their second password. The servers describe the form. */
@Injectable({ providedIn: 'root' })
export class HighSecurityForm {
  private readonly router = inject(Router);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  open(): void {
    const onloadParam = { mobile_flag: this.isMobileApp ? 'M' : 'W' };
    void this.router.navigateByUrl('/ui?id=pvx.l2password.set', { state: { data: { onloadParam } } });
  }
}
