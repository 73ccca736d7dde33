import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { P2GenericFormChildComponent } from '../../receipt/forms/child-step/p2-generic-form-child.component';
import { FieldGridComponent } from '../../form-engine/fields/field-grid/field-grid.component';
import { FIELD_KINDS } from '../../form-engine/fields/field-kinds';
import { CHILD_KINDS } from '../../receipt/forms/form-screen/kinds/answer-kinds';

/** One record of a vendor's form, such as the stamps of one denomination. */
@Component({
  selector: 'app-yelt-p2-generic-form-child',
  imports: [FieldGridComponent, MatButton, UpperCasePipe],
  templateUrl: '../../receipt/forms/child-step/p2-generic-form-child.component.html',
  styleUrl: '../../receipt/forms/child-step/p2-generic-form-child.component.scss',
  providers: [{ provide: FIELD_KINDS, useValue: CHILD_KINDS }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltGenericFormChildComponent extends P2GenericFormChildComponent {}
