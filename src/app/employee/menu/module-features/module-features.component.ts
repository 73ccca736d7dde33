/*
 * Supplies a module's feature page with the entries found in the shared record and sends a chosen
 * one to MenuOpener. No route parameter names the module, so its menus must be in that record for
 * the page to list them.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { mdiChevronRight } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { NothingThereComponent } from '../../../core/nothing-there/nothing-there.component';
import { ModuleMenuEntry } from '../../../core/employee-session/module';
import { MenuOpener } from '../menu-opener.service';

/** In assets/images/modules, by the type of the entry. */
const PICTURES: Readonly<Record<string, string | undefined>> = { report: 'report', search: 'report', extform: 'form' };

/** The entries of one module, as its opener handed them over. */
@Component({
  selector: 'app-module-features',
  imports: [IconComponent, NothingThereComponent],
  templateUrl: './module-features.component.html',
  styleUrl: './module-features.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ModuleFeaturesComponent {
  private readonly menus = inject(MenuOpener);
  private readonly shared = inject(SharedDataService).view;

  /**
   * Follows the record, and gives an empty list when respData is missing. The cast checks nothing
   * at run time.
   */
  protected readonly menuList = computed(() => (this.shared().respData ?? []) as readonly ModuleMenuEntry[]);
  protected readonly pictures = PICTURES;
  protected readonly forward = mdiChevronRight;

  protected redirectToFeature(entry: ModuleMenuEntry): void {
    // This place makes a report keep the module's name as its page title, instead of 'Module'.
    this.menus.openMenuEntry(entry, 'featureList');
  }
}
