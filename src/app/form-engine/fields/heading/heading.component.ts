/*
 * Draws a field's label as a heading whose level is the field's type; for a type other than h1 to
 * h6 it draws nothing.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FieldComponent } from '../field-component';

/**
 * Angular templates can't take a tag name from a value, hence a case for each level.
 */
@Component({
  selector: 'app-field-heading',
  template: `
    @switch (field.type) {
      @case ('h1') {
        <h1 class="h1-txt">{{ field.label }}</h1>
      }
      @case ('h2') {
        <h2 class="h2-txt">{{ field.label }}</h2>
      }
      @case ('h3') {
        <h3 class="h3-txt">{{ field.label }}</h3>
      }
      @case ('h4') {
        <h4 class="h4-txt">{{ field.label }}</h4>
      }
      @case ('h5') {
        <h5 class="h5-txt">{{ field.label }}</h5>
      }
      @case ('h6') {
        <h6 class="h6-txt">{{ field.label }}</h6>
      }
    }
  `,
  styleUrl: './heading.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HeadingComponent extends FieldComponent {}
