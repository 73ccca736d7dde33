import { NgTemplateOutlet, TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  Injector,
  TemplateRef,
  afterNextRender,
  computed,
  contentChild,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { mdiChevronRight } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { GrowingListDirective } from '../../../core/lists/growing-list.directive';
import { FormServices } from '../../form/form-services';
import { Block } from '../block';
import { columnWidths } from '../column-widths';
import { RowPress } from '../cells';
import { LinksBlockComponent } from '../links-block/links-block.component';
import { ResultProfile } from '../result-profile';
import { ResultRecordsComponent } from '../result-records/result-records.component';
import { ResultRowsComponent } from '../result-rows/result-rows.component';

const LONG = 50;

/** Draws one block of an answer. The screen draws what its servers' pictures and icons look like. */
@Component({
  selector: 'app-result-block',
  imports: [
    GrowingListDirective,
    IconComponent,
    LinksBlockComponent,
    NgTemplateOutlet,
    ResultRecordsComponent,
    ResultRowsComponent,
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

  /** A long table would be laid out as a whole whenever it grows. */
  protected readonly widths = computed(() => {
    const block = this.block();
    return block.kind === 'table' && block.rows.length > LONG ? columnWidths(block, !!this.icon()) : undefined;
  });

  protected readonly nextIcon = mdiChevronRight;
  protected readonly text = (key: string) => this.services.text(key);

  /** Draws what a reader would only get by scrolling. */
  async drawAll(): Promise<void> {
    await this.list()?.complete();
    await new Promise<void>((resolve) => afterNextRender({ read: () => resolve() }, { injector: this.injector }));
  }
}
