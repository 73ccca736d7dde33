/*
 * Turns a count of seconds into minutes and seconds; minutes don't roll over into hours: 6000
 * gives "100:00".
 */
import { Pipe, PipeTransform } from '@angular/core';

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** A countdown's whole seconds as "02:00". */
@Pipe({ name: 'minuteSeconds' })
export class MinuteSecondsPipe implements PipeTransform {
  transform(seconds: number): string {
    return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
  }
}
