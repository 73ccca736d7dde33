/*
 * Two plain spacers for forms: one is an empty block 8px high, the other a thin horizontal rule
 * over 90% of the width.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';

@Component({
  selector: 'app-field-break',
  template: '',
  styles: ':host { display: block; height: 8px }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BreakComponent {}

@Component({
  selector: 'app-field-line',
  template: '<hr />',
  styles: 'hr { width: 90%; border: 0; border-top: 1px solid var(--mat-sys-outline-variant) }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LineComponent {}
