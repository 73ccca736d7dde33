/*
 * Chooses the shell from the isPavex2 signal alone. When the flag changes, Angular destroys one
 * shell and creates the other, so what must survive the switch can't live in a shell's components.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MkavoappComponent } from '../../employee/shell/mkavoapp.component';
import { PavexappComponent } from '../../receipt/shell/pavexapp.component';
import { ConfigService } from '../portals/config.service';

/** Holds exactly one of the two shells. */
@Component({
  selector: 'app-root',
  imports: [MkavoappComponent, PavexappComponent],
  template: `
    @if (portals.isPavex2()) {
      @defer (on immediate) {
        <app-pavexapp />
      }
    } @else {
      <app-mkavoapp />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent {
  protected readonly portals = inject(ConfigService);
}
