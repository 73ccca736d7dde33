import { NgComponentOutlet, TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  untracked,
  viewChildren,
} from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MATERIAL_ANIMATIONS } from '@angular/material/core';
import { MatExpansionModule, MatExpansionPanelHeader } from '@angular/material/expansion';
import { mdiDelete, mdiPlus } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { P2NumberToWordsPipe } from '../../core/pipes/p2-number-to-words.pipe';
import { FormFlow } from '../actions/form-flow';
import { FORM_PROFILE } from '../../../form-engine/form/form-profile';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { STEP_COMPONENT } from './p2-generic-form-child.component';
import { ChildStep } from './child-step';

/** The child records of a form, a panel for each. */
@Component({
  selector: 'app-child-accordion',
  imports: [IconComponent, MatButtonModule, MatExpansionModule, NgComponentOutlet, P2NumberToWordsPipe, TitleCasePipe],
  templateUrl: './accordion.component.html',
  styleUrl: './accordion.component.scss',
  // What a panel holds can take the focus, and stays in its place, as soon as the panel is open.
  viewProviders: [{ provide: MATERIAL_ANIMATIONS, useValue: { animationsDisabled: true } }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccordionComponent {
  protected readonly children = inject(P2GenericFormService).children;
  protected readonly flow = inject(FormFlow);
  protected readonly stepComponent = inject(STEP_COMPONENT);
  private readonly headers = viewChildren<MatExpansionPanelHeader, ElementRef<HTMLElement>>(MatExpansionPanelHeader, {
    read: ElementRef,
  });
  private readonly onlyTotal = inject(FORM_PROFILE).onlyTotal;
  protected readonly totals = computed(() => {
    const totals = this.children.totals();
    if (this.onlyTotal) return totals.slice(-1).map((total) => ({ ...total, label: this.onlyTotal }));
    return totals.filter(({ label }) => label).map((total) => ({ ...total, label: `${total.label} ` }));
  });
  protected readonly addIcon = mdiPlus;
  protected readonly removeIcon = mdiDelete;

  constructor() {
    let before: ChildStep | undefined;
    afterRenderEffect(() => {
      const step = this.children.open();
      // The form opens at its own beginning.
      if (before && step) untracked(() => this.reveal(step));
      before = step;
    });
  }

  /** The next record takes over what the first one holds, and the form isn't sent while it comes. */
  protected add(after: ChildStep): void {
    void this.flow.press(after, async () => {
      // What was answered meanwhile may have made this the last one.
      if (this.children.mayAdd()) await this.children.add();
    });
  }

  protected close(step: ChildStep): void {
    if (this.children.open() === step) this.children.open.set(undefined);
  }

  /** As much of it as the screen holds, its header before all; the user who has just pressed that needs no help. */
  private reveal(step: ChildStep): void {
    const header = this.headers()[this.children.steps().indexOf(step)]?.nativeElement;
    if (!header || header === document.activeElement) return;
    header.focus({ preventScroll: true });
    for (const part of [header.parentElement!, header]) part.scrollIntoView({ block: 'nearest' });
  }
}
