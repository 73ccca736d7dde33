import { ChangeDetectionStrategy, Component, booleanAttribute, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

export interface ReadonlyField {
  /** A translation key. */
  label: string;
  value: string | number | null | undefined;
}

/** What a screen tells and nobody can change there: all of an application for whoever may only read it. */
@Component({
  selector: 'app-readonly-fields',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (field of shown(); track field.label) {
        <div>
          <dt>{{ field.label | translate }}</dt>
          <dd>{{ field.value }}</dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }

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
  /** Values are still to come, while the user is at the fields around them: their rows stand already. */
  readonly keepsRoom = input(false, { transform: booleanAttribute });

  protected readonly shown = computed(() =>
    this.fields().filter(({ value }) => this.keepsRoom() || (value ?? '') !== ''),
  );
}
