import { NgTemplateOutlet, TitleCasePipe, UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { MatCheckbox } from '@angular/material/checkbox';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { ColumnTexts, P2HeaderMapPipe } from '../../pipes/column.pipes';
import { P2ExtractValuesFromLovPipePipe } from '../../pipes/p2-extract-values-from-lov.pipe';
import { DetailsPanelComponent } from '../details/details-panel.component';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

/** A field of a form, or what a caller puts together like one. */
export interface ReviewEntry {
  label?: string | null;
  /** A text, a number, a chosen option or several. */
  val?: unknown;
  type?: string;
}

export interface ReviewDialogData {
  formData: readonly ReviewEntry[];
  title: string;
  /** Nothing is to be confirmed. */
  viewOnly: boolean;
  okTxt: string;
  cancelTxt: string;
  /** Stands under the consent box. */
  extraTxt: string;
  titlecaseFlag: boolean;
  /** Headers by label. One that holds "hidden_col" hides the entry. */
  queryMappingObj: ColumnTexts;
  /** The records of child forms, each with the definition at the same place. */
  childFormData: readonly Readonly<Record<string, unknown>>[];
  childFieldResponse: readonly { fields: readonly (ReviewEntry & { id: string })[] }[];
}

/** A label and its value; none where an entry is hidden, whose place stays free. */
type Cell = { label: string; value: string } | undefined;

const MASK = '*************';
const NOT_DRAWN = new Set(['button', 'hidden']);

const headers = new P2HeaderMapPipe();
const options = new P2ExtractValuesFromLovPipePipe();
const titleCase = new TitleCasePipe();

/** Shows a filled form, or one row of a table, for a last look. */
@Component({
  selector: 'app-form-confirm-dialog',
  imports: [DetailsPanelComponent, DialogFrameComponent, MatCheckbox, NgTemplateOutlet, UpperCasePipe],
  templateUrl: './p2-form-confirm-dialog.component.html',
  styleUrl: './p2-form-confirm-dialog.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2FormConfirmDialogComponent {
  protected readonly data = inject<ReviewDialogData>(MAT_DIALOG_DATA);
  protected readonly checked = signal(false);

  protected readonly cells = this.data.formData.map((entry) => this.cellOf(entry));
  protected readonly childCells = this.data.childFieldResponse.map(({ fields }, index) =>
    fields
      .filter(({ type }) => !NOT_DRAWN.has(type ?? ''))
      .map(({ id, label, type }): Cell => ({
        label: label ?? '',
        value: shown(type, this.data.childFormData[index]?.[id]),
      })),
  );

  private cellOf({ label, type, val }: ReviewEntry): Cell {
    const { queryMappingObj, titlecaseFlag } = this.data;
    const text = (label ?? '').replace('\\u20B9', '₹');
    const header = headers.transform(text, queryMappingObj);
    if (header.includes('hidden_col')) return undefined;
    return { label: titlecaseFlag ? titleCase.transform(text) : isLabel(text) ? header : '', value: shown(type, val) };
  }
}

/** Accordions are labelled with what they are, which is no text for the user. */
const isLabel = (text: string) => text.toLowerCase() !== 'accordian';

function shown(type: string | undefined, value: unknown): string {
  if (type === 'password') return MASK;
  // Number fields hold numbers, and an amount must not be missing where it is confirmed.
  return typeof value === 'number' ? String(value) : options.transform(value);
}
