/*
 * Lays out label and value pairs in a grid that fits as many columns as the width allows. Entries
 * marked `isNew` stand out in colour and weight, and a hint appears as the value's tooltip.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { Labelled } from './detail-labels';

@Component({
  selector: 'app-labelled-values',
  template: `
    <dl>
      @for (entry of entries(); track entry.label) {
        <div>
          <dt>{{ entry.label }}</dt>
          <dd [class.new]="entry.isNew" [title]="entry.hint ?? ''">{{ entry.value }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 180px), 1fr));
      gap: 12px 16px;
      margin: 0;
    }

    dt {
      color: var(--mat-sys-on-surface-variant);
      font: var(--mat-sys-body-small);
    }

    dd {
      min-height: 1.5rem;
      margin: 0;
      overflow-wrap: anywhere;
    }

    .new {
      color: var(--success-color);
      font-weight: 600;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LabelledValuesComponent {
  /**
   * The template tracks entries by label, so labels should differ within one list.
   */
  readonly entries = input.required<readonly Labelled[]>();
}
