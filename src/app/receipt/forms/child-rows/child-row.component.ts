import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { MatCheckbox } from '@angular/material/checkbox';
import { mdiOpenInNew } from '@mdi/js';
import { Subscription, repeat, switchMap, timer } from 'rxjs';
import { IconComponent } from '../../../core/icon/icon.component';
import { NearScreen } from '../../../core/lists/near-screen';
import { spareMoment } from '../../../core/lists/spare-moment';
import { FieldCellComponent } from '../../../form-engine/fields/field-cell/field-cell.component';
import { FieldValue, valueText } from '../../../form-engine/form/held-value';
import { ChildRow } from './child-row';
import { ChildRows } from './child-rows';

/** Milliseconds. */
const REST = 250;

/** One record in its row: a key press here checks no other. */
@Component({
  selector: 'tr[childRow]',
  imports: [FieldCellComponent, IconComponent, MatCheckbox, MatIconButton],
  templateUrl: './child-row.component.html',
  styleUrls: ['../../../form-engine/results/table.scss', './child-row.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChildRowComponent {
  private readonly location = inject(Location);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly row = input.required<ChildRow>({ alias: 'childRow' });
  readonly rows = input.required<ChildRows>();
  /** All of the row is to be seen. */
  readonly asked = output();

  protected readonly moreIcon = mdiOpenInNew;
  protected readonly isPicked = computed(() => this.rows().isPicked(this.row()));
  /** What the user knows the row by. */
  protected readonly name = computed(() => {
    const first = this.rows().columns()[0];
    return first ? this.text(first.id) : '';
  });

  /**
   * So many of the row's controls are there: what acts on the row first, then its editors. They are heavy, so they come
   * one by one, where the reader rests, and a row that has left the screen goes back to what it holds.
   */
  protected readonly parts = signal(0);
  private drawing?: Subscription;

  constructor() {
    const leave = inject(NearScreen).watch(this.host, (isNear) => this.move(isNear));
    inject(DestroyRef).onDestroy(() => {
      leave();
      this.drawing?.unsubscribe();
    });
  }

  drawAll(): void {
    this.parts.set(Infinity);
  }

  private move(isNear: boolean): void {
    this.drawing?.unsubscribe();
    if (isNear) {
      // Once they are there, none has to wait that a rule shows later.
      this.drawing = timer(REST)
        .pipe(switchMap(() => spareMoment.pipe(repeat(this.rows().edited().length + 1 - this.parts()))))
        .subscribe({ next: () => this.parts.update((count) => count + 1), complete: () => this.drawAll() });
    } else if (!this.host.contains(document.activeElement)) {
      this.parts.set(0);
    }
  }

  protected text(id: string): string {
    const row = this.row();
    return valueText(row.scope.state(id), row.value(id) as FieldValue);
  }

  protected run(operation: string): void {
    if (operation === 'back') this.location.back();
  }
}
