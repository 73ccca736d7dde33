/*
 * Offers the template the environment's settings and a switch for the grievance system, both the
 * switch and its address being taken from the server settings. Opening that address is left to
 * `OutsideAddress`.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatTooltip } from '@angular/material/tooltip';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { P2EntranceDirective } from '../../core/widgets/entrance/p2-entrance.directive';

/** The ways to the help desk, and to the grievance system where the servers offer it. */
@Component({
  selector: 'pavex-contact-us',
  imports: [MatButton, MatTooltip, P2EntranceDirective],
  templateUrl: './p2-contact-us.component.html',
  styleUrl: './p2-contact-us.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ContactUsComponent {
  private readonly outside = inject(OutsideAddress);
  private readonly state = inject(P2ConfigService);
  protected readonly environment = inject(ENVIRONMENT);

  /**
   * Only a capital 'Y' turns it on; a missing flag or a 'y' counts as off. Being computed, it
   * follows settings that arrive or change later.
   */
  protected readonly quibonEnabled = computed(() => this.state.serverSettings().quibon_flag === 'Y');

  protected goToQuibon(): void {
    // The address is read at the press, so the latest settings count.
    this.outside.open(this.state.serverSettings().quibon_url);
  }
}
