import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { ApplicationSession } from '../application-session';

/** A button below an application; the first one leads. */
export interface FrameButton {
  name: string;
  press: () => void;
  disabled?: boolean;
}

/** What all application screens look like: the heading, the form, and the buttons that act on the whole. */
@Component({
  selector: 'app-application-frame',
  imports: [MatButton, TranslatePipe],
  template: `
    @if (session.heading) {
      <h1>{{ session.heading }}</h1>
    }
    <div class="form" [inert]="isClosed()"><ng-content /></div>
    <div class="buttons">
      @for (button of buttons(); track button.name; let first = $first) {
        <button
          [matButton]="first ? 'filled' : 'outlined'"
          type="button"
          [disabled]="button.disabled || session.busy()"
          (click)="button.press()"
        >
          {{ button.name | translate }}
        </button>
      }
    </div>
  `,
  styleUrl: './application-frame.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApplicationFrameComponent {
  protected readonly session = inject(ApplicationSession);
  readonly buttons = input<readonly FrameButton[]>([]);
  /** The form takes neither input nor focus. */
  readonly isClosed = this.session.isFormClosed.asReadonly();
  /** The first button can be pressed. */
  readonly isReady = computed(() => this.buttons().length > 0 && !this.buttons()[0]!.disabled);
}
