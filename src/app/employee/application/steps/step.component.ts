import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatExpansionModule, MatExpansionPanelHeader } from '@angular/material/expansion';
import { mdiCheck, mdiLockOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { firstInvalid } from '../../../core/inputs/first-invalid';
import { ApplicationFrameComponent } from '../frame/application-frame.component';
import { StepAccordionComponent } from './step-accordion.component';
import { Step } from './steps';

/** One panel of a stepwise form. Only a valid one lets the next open. */
@Component({
  selector: 'app-step',
  imports: [IconComponent, MatButton, MatExpansionModule, TranslatePipe],
  templateUrl: './step.component.html',
  styleUrl: './step.component.scss',
  providers: [{ provide: Step, useExisting: StepComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StepComponent extends Step {
  private readonly accordion = inject(StepAccordionComponent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly frame = inject(ApplicationFrameComponent, { optional: true });
  private readonly showFirstInvalid = firstInvalid();
  protected readonly steps = this.accordion.steps;
  protected readonly finishName = this.accordion.finishName;

  /** A translation key. */
  readonly heading = input.required<string>();
  /** Shows its messages when the user wants to go on. */
  readonly form = input<AbstractControl>();
  readonly invalid = input(false, { transform: booleanAttribute });
  /** Nothing to go on with yet: the button waits. */
  readonly waiting = input(false, { transform: booleanAttribute });
  /** Can't be opened yet, whatever the steps before it. */
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Can be opened before the steps ahead of it are done. */
  readonly reachable = input(false, { transform: booleanAttribute });
  /** The user wants to go on: what the form itself doesn't hold shows its messages too. */
  readonly attempted = output();

  protected readonly index = computed(() => this.accordion.indexOf(this));
  protected readonly isLast = computed(() => this.index() === this.accordion.count() - 1);
  protected readonly state = computed(() => {
    if (this.disabled()) return 'locked';
    const ahead = this.index() - this.steps().current();
    if (ahead > 0) return this.reachable() ? 'reachable' : 'locked';
    return ahead === 0 ? 'current' : 'done';
  });
  /** One button leads: this one, until the application's own can be pressed. */
  protected readonly leads = computed(() => !this.frame?.isReady());
  protected readonly doneIcon = mdiCheck;
  protected readonly lockedIcon = mdiLockOutline;

  /** A panel that opened by itself takes the focus, and so comes into view. A closed form takes none yet. */
  private readonly opened = signal<MatExpansionPanelHeader | undefined>(undefined);

  constructor() {
    super();
    afterRenderEffect(() => {
      const header = this.opened();
      if (!header || this.frame?.isClosed()) return;
      this.opened.set(undefined);
      if (!this.host.contains(document.activeElement)) header.focus();
    });
  }

  protected reveal(header: MatExpansionPanelHeader): void {
    this.opened.set(header);
  }

  protected goOn(): void {
    this.form()?.markAllAsTouched();
    this.attempted.emit();
    if (this.invalid() || this.form()?.invalid) {
      this.showFirstInvalid();
      return;
    }
    this.steps().go(this.index() + 1);
    if (this.isLast()) this.accordion.finished.emit();
  }
}
