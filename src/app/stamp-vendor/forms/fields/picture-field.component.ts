/*
 * Takes the field's value as text and shows it as the source of an image. While that text is
 * empty, neither image nor frame is rendered. The field's own style goes on the image, and the
 * frame clips what would reach beyond it.
 */
import { ChangeDetectionStrategy, Component, computed } from '@angular/core';
import { text } from '../../../core/request/answer';
import { FieldComponent } from '../../../form-engine/fields/field-component';
import { PictureField } from '../../../form-engine/form/field';

/** A picture, such as the vendor's own. Its value is its address. */
@Component({
  selector: 'app-picture-field',
  template: `
    @if (address(); as address) {
      <div><img [alt]="field.label" [src]="address" [style]="field.css" /></div>
    }
  `,
  styles: `
    div {
      overflow: hidden;
      width: fit-content;
      max-width: 100%;
      border-radius: 12px;
      /* Whatever style the server gives the picture, it stays in its frame. */
      contain: paint;
    }

    img {
      display: block;
      max-width: 100%;
      max-height: 240px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureFieldComponent extends FieldComponent<PictureField> {
  /**
   * Derived from the value, not read once, so a picture that a service fills in after the form has
   * opened still appears.
   */
  protected readonly address = computed(() => text(this.value()));
}
