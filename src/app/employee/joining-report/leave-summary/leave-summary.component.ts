import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { JoinableLeave } from '../../leave/records/joining-report';

const FIELDS: readonly { label: string; field: keyof JoinableLeave }[] = [
  { label: 'LEAVE_TYPE', field: 'leaveTypeDesc' },
  { label: 'STATUS', field: 'status' },
  { label: 'FROM', field: 'leaveFrom' },
  { label: 'TO', field: 'leaveTo' },
  { label: 'SANCTIONING_AUTHORITY', field: 'sanctioningAuthority' },
];

/** A leave in a few lines. */
@Component({
  selector: 'app-leave-summary',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (row of fields; track row.field) {
        <div>
          <dt>{{ row.label | translate }} :</dt>
          <dd>{{ leave()[row.field] }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
      font: var(--mat-sys-body-medium);
    }

    dl {
      display: grid;
      gap: 4px;
      margin: 0;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: 0 6px;
    }

    dt {
      color: var(--mat-sys-on-surface-variant);
    }

    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeaveSummaryComponent {
  readonly leave = input.required<JoinableLeave>();
  protected readonly fields = FIELDS;
}
