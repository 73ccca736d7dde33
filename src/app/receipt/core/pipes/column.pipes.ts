import { Injectable, Pipe, PipeTransform } from '@angular/core';

/** Texts by column. */
export type ColumnTexts = Readonly<Record<string, string>> | null | undefined;

/** The header of a column, which without one goes by its key. Runs with every redraw: headers are filled in later. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'headerMapFilter', pure: false })
export class P2HeaderMapPipe implements PipeTransform {
  transform(key: string, headers: ColumnTexts): string {
    return key && headers && Object.hasOwn(headers, key) ? headers[key]! : key;
  }
}

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'tooltipMapping' })
export class P2TooltipMappingPipe implements PipeTransform {
  transform(key: string, tooltips: ColumnTexts): string | undefined {
    return tooltips ? tooltips[key] : '';
  }
}
