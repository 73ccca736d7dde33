import { ChangeDetectorRef, Directive, afterNextRender, inject } from '@angular/core';
import { FormControl } from '@angular/forms';
import { MatFormField } from '@angular/material/form-field';

/**
 * Marks a field whose own check reports `required`. The toolkit marks fields with `Validators.required` by itself:
 * import this only where a composed or home-made check makes the field required.
 */
// eslint-disable-next-line @angular-eslint/directive-selector -- it extends the toolkit's own element
@Directive({ selector: 'mat-form-field' })
export class MatFormFieldRequiredDirective {
  constructor() {
    const field = inject(MatFormField);
    const view = inject(ChangeDetectorRef);
    afterNextRender(() => {
      const marked = field._control as { required: boolean };
      const validator = field._control.ngControl?.control?.validator;
      if (marked.required || !validator?.(new FormControl(''))?.['required']) return;
      marked.required = true;
      view.markForCheck();
    });
  }
}
