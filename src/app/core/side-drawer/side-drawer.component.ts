import { ChangeDetectionStrategy, Component, ElementRef, model, viewChild } from '@angular/core';
import { MatSidenavModule } from '@angular/material/sidenav';

/** A menu that slides over the screen it is placed in. The screen itself doesn't move. */
@Component({
  selector: 'app-side-drawer',
  imports: [MatSidenavModule],
  template: `
    <mat-sidenav-container class="frame" [hasBackdrop]="true">
      <!-- Not its end: that comes late, and would close a drawer that was opened again meanwhile. -->
      <mat-sidenav
        #drawer
        class="drawer"
        mode="over"
        [opened]="opened()"
        (openedStart)="content.scrollTop = 0"
        (closedStart)="close()"
      >
        <div #content class="content"><ng-content /></div>
      </mat-sidenav>
    </mat-sidenav-container>
  `,
  styleUrl: './side-drawer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SideDrawerComponent {
  readonly opened = model.required<boolean>();

  private readonly drawer = viewChild.required('drawer', { read: ElementRef<HTMLElement> });

  /** Closed before it moved at all, it has no way to go, and the kit would wait for its arrival for ever. */
  protected close(): void {
    this.opened.set(false);
    const drawer = this.drawer().nativeElement;
    if (drawer.getAnimations?.().length === 0) drawer.classList.remove('mat-drawer-animating');
  }
}
