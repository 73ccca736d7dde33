import { ChangeDetectionStrategy, Component, ElementRef, afterNextRender, inject } from '@angular/core';
import { MatProgressBar } from '@angular/material/progress-bar';

/** Covers the whole screen, open dialogs included, and takes all touches. */
@Component({
  selector: 'p2-busy-layer',
  imports: [MatProgressBar],
  template: `
    <!-- The text says it all. -->
    <mat-progress-bar mode="indeterminate" aria-hidden="true" />
    <div class="card"><ng-content /></div>
  `,
  styleUrl: './busy-layer.component.scss',
  host: { popover: 'manual', role: 'alert' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BusyLayerComponent {
  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Dialogs lie in the browser's top layer, where the last one shown is on top. Old web views have none.
    afterNextRender(() => host.showPopover?.());
  }
}
