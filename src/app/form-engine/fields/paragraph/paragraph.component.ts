/*
 * Draws a paragraph either as markup from the server or as its plain label, depending on the
 * profile of the form.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ServerTextComponent } from '../../../core/markup/server-text.component';
import { ParagraphField } from '../../form/field';
import { FieldComponent } from '../field-component';

@Component({
  selector: 'app-field-paragraph',
  imports: [ServerTextComponent],
  template: `
    @if (markup) {
      <app-server-text class="para-txt" [text]="markup" />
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
  /**
   * Read once, after the base class has set scope and field. When it is falsy, the label is drawn,
   * and interpolation shows any tags in it as text.
   */
  protected readonly markup = this.scope.profile.drawsMarkup ? this.field.markup : '';
}
