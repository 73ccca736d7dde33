import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ParagraphField } from '../../form/field';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-field-paragraph',
  template: `
    @if (markup) {
      <div class="para-txt" [innerHTML]="markup"></div>
    } @else {
      <p class="para-txt">{{ field.label }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }

    p {
      margin: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ParagraphComponent extends FieldComponent<ParagraphField> {
  protected readonly markup = this.scope.profile.drawsMarkup ? this.field.markup : '';
}
