import { NgTemplateOutlet, TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  Injector,
  TemplateRef,
  afterNextRender,
  contentChild,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiChevronRight, mdiOpenInNew } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { GrowingListDirective } from '../../../core/lists/growing-list.directive';
import { FormServices } from '../../form/form-services';
import { Block } from '../block';
import { CellActionsComponent } from '../cell-actions/cell-actions.component';
import { CellAction } from '../cells';
import { LinksBlockComponent } from '../links-block/links-block.component';
import { ResultProfile } from '../result-profile';

/** A button in a row was pressed. */
export interface RowPress {
  readonly action: CellAction;
  /** Of the row, among the rows of data. */
  readonly index: number;
}

/** Draws one block of an answer. The screen draws what its servers' pictures and icons look like. */
@Component({
  selector: 'app-result-block',
  imports: [
    CellActionsComponent,
    GrowingListDirective,
    IconComponent,
    LinksBlockComponent,
    MatButtonModule,
    NgTemplateOutlet,
    TitleCasePipe,
  ],
  templateUrl: './result-block.component.html',
  styleUrls: ['../table.scss', './result-block.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResultBlockComponent {
  private readonly services = inject(FormServices);
  private readonly injector = inject(Injector);
  private readonly list = viewChild(GrowingListDirective);

  readonly block = input.required<Block>();
  readonly profile = input.required<ResultProfile>();
  /** The action that is under way. */
  readonly busy = input<unknown>();

  readonly pressed = output<RowPress>();
  /** All of a row is to be seen. */
  readonly asked = output<number>();

  /** Of a card, by the server's id. */
  protected readonly picture = contentChild<TemplateRef<{ $implicit: string }>>('picture');
  /** Of an action, by the server's name. Without it, actions are words. */
  protected readonly icon = contentChild<TemplateRef<{ $implicit: string }>>('icon');

  protected readonly moreIcon = mdiOpenInNew;
  protected readonly nextIcon = mdiChevronRight;
  protected readonly text = (key: string) => this.services.text(key);

  /** Draws what a reader would only get by scrolling. */
  async drawAll(): Promise<void> {
    await this.list()?.complete();
    await new Promise<void>((resolve) => afterNextRender({ read: () => resolve() }, { injector: this.injector }));
  }

  protected press(action: CellAction, index: number): void {
    this.pressed.emit({ action, index });
  }
}
