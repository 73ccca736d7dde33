/*
 * Lets the user pick a date, a time or a file through a browser input placed in one of the boxes
 * that Screen draws. A picked file stays in memory under a made-up path, by which readAsDataUrl
 * finds it later; a reload of the page forgets it.
 */
import type { DatePicker, Instant } from '../../src/app/native/contract';
import { Screen } from './screen';

/** What was picked, by its local path. */
const documents = new Map<string, File>();

/** Limits only show: phones differ in how well they keep to them. */
export async function pickDate(screen: Screen, picker: DatePicker): Promise<Instant | null> {
  const start = new Date(picker.date);
  const input = document.createElement('input');
  input.type = picker.mode;
  input.ariaLabel = picker.mode;
  // toISOString prints UTC, so the local offset goes in first: at UTC+5:30 it is -330 minutes, and
  // 04:00 UTC becomes the 09:30 that the input should show.
  const local = new Date(picker.date - start.getTimezoneOffset() * 60000).toISOString();
  input.value = picker.mode === 'date' ? local.slice(0, 10) : local.slice(11, 16);
  const limits = [picker.minDate, picker.maxDate].map((limit) => (limit ? new Date(limit).toLocaleString() : '…'));
  const buttons = [picker.cancelText, 'Set'];
  if ((await screen.box('', limits.join(' – '), buttons, { content: input, locked: true })) === 1) return null;
  const [first = 0, second = 0, third = 0] = input.value.split(/[-:]/).map(Number);
  // Both setters return milliseconds. "2027-01-04" becomes setFullYear(2027, 0, 4), as months
  // count from 0, and the time of day stays.
  return picker.mode === 'date' ? start.setFullYear(first, second - 1, third) : start.setHours(first, second, 0, 0);
}

/** Fails when nothing is picked. */
export async function pickDocument(screen: Screen): Promise<string> {
  const input = document.createElement('input');
  input.type = 'file';
  input.ariaLabel = 'Documents';
  const pressed = await screen.box('Documents', '', ['Cancel', 'Open'], { content: input });
  const file = input.files?.[0];
  // Cancel answers 1 and the back key 0; both end here.
  if (pressed !== 2 || !file) throw 'canceled';
  const path = `/private/picked/${file.name}`;
  documents.set(path, file);
  return path;
}

export function readAsDataUrl(path: string): Promise<string> {
  const file = documents.get(path);
  return new Promise((resolve, reject) => {
    if (!file) return reject(`No file at ${path}`);
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = reject;
    reader.readAsDataURL(file);
  });
}
