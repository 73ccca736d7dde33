/*
 * Draws a numbered card for each shown row of a claim and, below them, a button that adds another.
 * The rows object holds the state: the buttons call its add and delete, and the cards follow its
 * shown list. What stands inside a card comes from the projected template, which is handed the row
 * and its index.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  TemplateRef,
  booleanAttribute,
  computed,
  contentChild,
  input,
  output,
} from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { MatButton, MatIconButton } from '@angular/material/button';
import { mdiDeleteOutline, mdiPlus } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../../core/icon/icon.component';
import { ClaimRow, ClaimRows } from './claim-rows';

export interface RowContext<Row> {
  $implicit: Row;
  /**
   * Counts from 0 among the shown rows; the number on the card is one higher.
   */
  index: number;
}

/** A card for each row of a claim. The template inside the element draws its fields. */
@Component({
  selector: 'app-row-cards',
  imports: [IconComponent, MatButton, MatIconButton, NgTemplateOutlet, TranslatePipe],
  template: `
    @for (row of rows().shown(); track row; let index = $index) {
      <section [attr.aria-label]="(label() | translate) + ' ' + (index + 1)">
        <header>
          <span>{{ index + 1 }}</span>
          @if (isDeletable()) {
            <button
              matIconButton
              type="button"
              [attr.aria-label]="('DELETE_BTN' | translate) + ' ' + (index + 1)"
              (click)="delete(row)"
            >
              <app-icon [path]="deleteIcon" />
            </button>
          }
        </header>
        <ng-container *ngTemplateOutlet="fields(); context: { $implicit: row, index }" />
      </section>
    }
    @if (rows().length < most()) {
      <button matButton type="button" (click)="rows().add()">
        <app-icon [path]="addIcon" />
        {{ 'ADD_MORE_BTN' | translate }}
      </button>
    }
  `,
  styleUrl: './row-cards.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowCardsComponent<Fields extends Record<string, AbstractControl>> {
  readonly rows = input.required<ClaimRows<Fields>>();
  /** What a row is: a translation key. */
  readonly label = input.required<string>();
  /**
   * Compared with the whole array, rows marked "D" included: at 3, two shown rows and a marked one
   * already hide the add button.
   */
  readonly most = input(Infinity);
  /** The last row shown can't be deleted. Otherwise marked rows count, too. */
  readonly keepsOne = input(false, { transform: booleanAttribute });
  readonly deleted = output();

  protected readonly fields = contentChild.required(TemplateRef<RowContext<ClaimRow<Fields>>>);
  protected readonly isDeletable = computed(() => {
    // Read in both cases: the length of a FormArray is a plain property, so without this read the
    // result would not follow added or deleted rows.
    const shown = this.rows().shown();
    // With one row shown and one marked, keepsOne counts 1 and the card has no delete button;
    // otherwise the count is 2 and the button stays.
    return (this.keepsOne() ? shown : this.rows()).length > 1;
  });
  protected readonly deleteIcon = mdiDeleteOutline;
  protected readonly addIcon = mdiPlus;

  protected delete(row: ClaimRow<Fields>): void {
    // Comes before the event, so that a listener finds the row already marked or removed.
    this.rows().delete(row);
    this.deleted.emit();
  }
}
