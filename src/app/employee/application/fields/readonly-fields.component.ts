import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

export interface ReadonlyField {
  /** A translation key. */
  label: string;
  value: string | number | null | undefined;
}

/** What a screen tells and nobody can change there. */
@Component({
  selector: 'app-readonly-fields',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (field of fields(); track field.label) {
        <div>
          <dt>{{ field.label | translate }}</dt>
          <dd>{{ field.value }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      gap: 12px;
      margin: 0;
    }

    dt {
      color: var(--mat-sys-on-surface-variant);
      font: var(--mat-sys-body-small);
    }

    dd {
      min-height: 1.5em;
      margin: 0;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReadonlyFieldsComponent {
  readonly fields = input.required<readonly ReadonlyField[]>();
}
