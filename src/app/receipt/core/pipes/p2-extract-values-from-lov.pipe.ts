import { Pipe, PipeTransform } from '@angular/core';
import { ListOption } from '../../../form-engine/form/form-metadata';

/** Prints what a field may hold: a text, a chosen option or several. */
@Pipe({ name: 'extractValuesFromLovPipe' })
export class P2ExtractValuesFromLovPipePipe implements PipeTransform {
  transform(value: unknown): string {
    if (typeof value === 'string') return value;
    if (Array.isArray(value))
      return value
        .map((option) => `${textOf(option)} , `)
        .join('')
        .slice(0, -2);
    return textOf(value);
  }
}

function textOf(option: unknown): string {
  return (option as Partial<ListOption> | null | undefined)?.val ?? '';
}
