import { ChangeDetectionStrategy, Component } from '@angular/core';
import { P2GenericDataTableComponent } from '../../receipt/forms/form-screen/search/p2-generic-data-table.component';
import { RowTableComponent } from '../../form-engine/data-table/row-table/row-table.component';
import { CellActionsComponent } from '../../form-engine/results/cell-actions/cell-actions.component';
import { ServerIconComponent } from '../../receipt/core/widgets/server-icon/server-icon.component';

/** A long register of the vendor servers. */
@Component({
  selector: 'app-p2-generic-data-table',
  imports: [CellActionsComponent, RowTableComponent, ServerIconComponent],
  templateUrl: '../../receipt/forms/form-screen/search/p2-generic-data-table.component.html',
  styleUrl: '../../receipt/forms/form-screen/search/p2-generic-data-table.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltGenericDataTableComponent extends P2GenericDataTableComponent {}
