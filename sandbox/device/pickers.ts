import type { DatePicker } from '../../src/app/native/contract';
import { Screen } from './screen';

/** What was picked, by its local path. */
const documents = new Map<string, File>();

/** Limits only show: phones differ in how well they keep to them. */
export async function pickDate(screen: Screen, picker: DatePicker): Promise<Date | undefined> {
  const input = document.createElement('input');
  input.type = picker.mode;
  input.ariaLabel = picker.mode;
  const local = new Date(picker.date.getTime() - picker.date.getTimezoneOffset() * 60000).toISOString();
  input.value = picker.mode === 'date' ? local.slice(0, 10) : local.slice(11, 16);
  const limits = [picker.minDate, picker.maxDate].map((limit) => (limit ? new Date(limit).toLocaleString() : '…'));
  if ((await screen.box('', limits.join(' – '), [picker.cancelText, 'Set'], input)) === 1) return undefined;
  const picked = new Date(picker.date);
  const [first = 0, second = 0, third = 0] = input.value.split(/[-:]/).map(Number);
  if (picker.mode === 'date') picked.setFullYear(first, second - 1, third);
  else picked.setHours(first, second, 0, 0);
  return picked;
}

/** Fails when nothing is picked. */
export async function pickDocument(screen: Screen): Promise<string> {
  const input = document.createElement('input');
  input.type = 'file';
  input.ariaLabel = 'Documents';
  const pressed = await screen.box('Documents', '', ['Cancel', 'Open'], input);
  const file = input.files?.[0];
  if (pressed === 1 || !file) throw 'canceled';
  const path = `/private/picked/${file.name}`;
  documents.set(`file://${path}`, file);
  return path;
}

export function readAsDataUrl(address: string): Promise<string> {
  const file = documents.get(address);
  return new Promise((resolve, reject) => {
    if (!file) return reject(`No file at ${address}`);
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = reject;
    reader.readAsDataURL(file);
  });
}
