/*
 * Supplies the accordion's template with the child records and the totals that have a label, and
 * reacts when panels open or close. The records, their totals and the open step belong to the
 * children object of P2GenericFormService, so a change made there shows here without a copy to
 * keep in step.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, ElementRef, computed, inject } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MatExpansionModule, MatExpansionPanelHeader } from '@angular/material/expansion';
import { mdiDelete, mdiPlus } from '@mdi/js';
import { IconComponent } from '../../core/icon/icon.component';
import { P2NumberToWordsPipe } from '../../receipt/core/widgets/pipes/p2-number-to-words.pipe';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { P2GenericFormChildComponent } from './p2-generic-form-child.component';
import { ChildStep } from './child-step';

/** The child records of a form, a panel for each. */
@Component({
  selector: 'app-child-accordion',
  imports: [
    IconComponent,
    MatButtonModule,
    MatExpansionModule,
    P2GenericFormChildComponent,
    P2NumberToWordsPipe,
    TitleCasePipe,
  ],
  templateUrl: './accordion.component.html',
  styleUrl: './accordion.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccordionComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly children = inject(P2GenericFormService).children;
  protected readonly labelledTotals = computed(() => this.children.totals().filter(({ label }) => label));
  protected readonly addIcon = mdiPlus;
  protected readonly removeIcon = mdiDelete;

  protected close(step: ChildStep): void {
    // If another step has already been put into open, a late close of this one must not clear it.
    if (this.children.open() === step) this.children.open.set(undefined);
  }

  /** A panel that another one's button opened takes the focus, and so comes into view. */
  protected reveal(header: MatExpansionPanelHeader): void {
    // Focus rests on the body when no element holds it. Focus in a field outside the accordion
    // stays there, so typing isn't interrupted.
    if (this.host.contains(document.activeElement) || document.activeElement === document.body) header.focus();
  }
}
