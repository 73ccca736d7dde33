import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FieldComponent } from '../../../../../form-engine/fields/field-component';
import { SearchResultsComponent } from '../../search/search-results.component';

/** Where a form shows what it has found among its fields. */
@Component({
  selector: 'app-results-field',
  imports: [SearchResultsComponent],
  template: `<app-search-results [scope]="scope" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResultsFieldComponent extends FieldComponent {}
