import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { MatIconButton } from '@angular/material/button';
import { Router, RouterOutlet } from '@angular/router';
import { mdiHome } from '@mdi/js';
import { map } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { IconComponent } from '../../core/icon/icon.component';
import { ConfigService } from '../../core/portals/config.service';
import { isEmployeeRoute } from '../../core/routes/route-header-data';

/** The frame of the receipt portal and of the vendor portal. Its mode is fixed when it is created. */
@Component({
  selector: 'app-pavexapp',
  imports: [IconComponent, MatIconButton, RouterOutlet],
  templateUrl: './pavexapp.component.html',
  styleUrl: './pavexapp.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PavexappComponent {
  private readonly portals = inject(ConfigService);
  private readonly router = inject(Router);

  protected readonly appExit = inject(AppExit);
  protected readonly home = mdiHome;
  protected readonly isYelt = this.portals.isYELT() && this.portals.isPavex2();

  /** The employee screen that led here stays current until the portal's own has loaded. It must not show in here. */
  protected readonly hasOwnScreen = toSignal(this.router.events.pipe(map(() => this.isOwnScreen())), {
    initialValue: this.isOwnScreen(),
  });

  constructor() {
    if (!this.isYelt) this.portals.isYELT.set(false);
  }

  private isOwnScreen(): boolean {
    const current = this.router.routerState.snapshot.root.firstChild;
    return current !== null && !isEmployeeRoute(current.data);
  }
}
