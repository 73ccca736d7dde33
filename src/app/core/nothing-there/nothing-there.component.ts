import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Stands in place of a list that has no entries. */
@Component({
  selector: 'app-nothing-there',
  imports: [TranslatePipe],
  template: `
    <img src="assets/images/work.svg" alt="" width="160" height="120" />
    <p>{{ 'RECORDS_NOT_FOUND' | translate }}</p>
  `,
  styles: `
    :host {
      display: block;
      padding: 40px 16px;
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NothingThereComponent {}
