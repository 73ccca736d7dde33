import { Pipe, PipeTransform } from '@angular/core';

const FORMAT = new Intl.NumberFormat('en-IN');

/** Counts and amounts in groups of lakhs and crores. What is no number is shown as it came. */
@Pipe({ name: 'indianNumber' })
export class P2IndianNumberPipe implements PipeTransform {
  transform(value: string): string {
    const number = value.trim() ? Number(value) : NaN;
    return Number.isNaN(number) ? value : FORMAT.format(number);
  }
}
