/*
 * Tests the character filter within real forms, and the date settings. The filter must remove what
 * is newly typed or pasted without touching stored text that would itself be refused, such as an
 * address in Bengali. Most cases therefore compare two things after an input event: what the field
 * shows and what the form control holds.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DateAdapter } from '@angular/material/core';
import { P2ConfigService } from '../state/p2-config.service';
import { APP_DATE_FORMATS, P2_DATE_SETTINGS } from './date-settings';
import { P2SanitizedInputDirective } from './p2-sanitized-input.directive';

/**
 * The paragraph exposes the refusal message; the second field has the filter switched off, for
 * comparison.
 */
@Component({
  imports: [P2SanitizedInputDirective, ReactiveFormsModule],
  template: `
    <input sanitized #typed="sanitized" [formControl]="filtered" />
    <p>{{ typed.refusal() }}</p>
    <input [sanitized]="false" [formControl]="free" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class HostComponent {
  readonly filtered = new FormControl('');
  readonly free = new FormControl('');
}

describe('sanitized inputs', () => {
  afterEach(() => vi.restoreAllMocks());

  // The pattern names what is unwanted and arrives in Base64. With "[0-9]" the digit goes and "#"
  // stays. "[" is no valid expression, so the default applies, as it does without a pattern: "#"
  // goes and "1" stays. A tab becomes a blank.
  it.each([
    [undefined, "A & B (Pvt), C/o D. O'Neil-x: a_b@c", "A & B (Pvt), C/o D. O'Neil-x: a_b@c"],
    [undefined, 'a#b$c%\td', 'abc d'],
    [btoa('[0-9]'), 'a#1', 'a#'],
    [btoa('['), 'a#1', 'a1'],
  ])('with the pattern %s turn "%s" into "%s"', (sanitizationregex, typed, cleaned) => {
    // Must come before the host is created, because the directive reads its pattern at creation.
    TestBed.inject(P2ConfigService).commonConfig.set({ config: [{ sanitizationregex }] });
    const host = TestBed.createComponent(HostComponent);
    host.detectChanges();
    for (const field of host.nativeElement.querySelectorAll('input')) {
      field.value = typed;
      field.dispatchEvent(new Event('input', { bubbles: true }));
    }
    expect(host.componentInstance.filtered.value).toBe(cleaned);
    expect(host.componentInstance.free.value).toBe(typed);
  });

  // While a composition runs, the field is left alone, or the input method would be disturbed.
  // Angular passes text on during a composition on Android, elsewhere at its end: so the control
  // holds "Lake " in the one case and still "Lake" in the other.
  it.each([
    ['Android 14', 'Lake '],
    ['X11', 'Lake'],
  ])('wait for the end of a composition, and forms hear no more than what is taken (%s)', (agent, meanwhile) => {
    // Angular's value accessor looks at the user agent when it is created, so the spy comes first.
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
    const host = TestBed.createComponent(HostComponent);
    const { filtered } = host.componentInstance;
    filtered.setValue('Lake');
    host.detectChanges();
    const field = host.nativeElement.querySelector('input');
    field.dispatchEvent(new CompositionEvent('compositionstart'));
    field.value = 'Lake রোড';
    field.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing: true }));
    expect([field.value, filtered.value]).toEqual(['Lake রোড', meanwhile]);
    field.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }));
    expect([field.value, filtered.value]).toEqual(['Lake ', 'Lake ']);
  });

  // A single-line input drops line breaks, which would run "Road" and "Kolkata" together. The
  // field shows a blank instead, while the control keeps the stored value until the user edits it.
  it('show the lines of a stored text apart, and leave it as it came', async () => {
    const host = TestBed.createComponent(HostComponent);
    const { filtered } = host.componentInstance;
    filtered.setValue('12 Lake Road\r\nKolkata');
    await host.whenStable();
    const field = host.nativeElement.querySelector('input');
    expect([field.value, filtered.value]).toEqual(['12 Lake Road Kolkata', '12 Lake Road\r\nKolkata']);
  });

  const ADDRESS = '12 লেক রোড';
  // Each entry puts a text in place of the characters from one index up to another. Bengali
  // letters that stood there survive, even when a replaced selection or a move brings them in
  // again. A newly typed one is refused, even if it equals its neighbour. An undo may bring back
  // what was there, but a redo doesn't bring back "#".
  it.each<[what: string, entry: [text: string, from: number, to: number, type?: string], kept: string, told: string]>([
    ['a key', ['4', 0, 1], '42 লেক রোড', ''],
    ['a deletion', ['', 9, 10], '12 লেক রো', ''],
    ['words that were pasted', ['a–খ', 2, 2], '12a লেক রোড', `"–খ" can't be entered here. Please use English letters.`],
    ['a selection that was replaced', ['14 লেক রোড #3', 0, 10], '14 লেক রোড 3', `"#" can't be entered here.`],
    ['what was moved', ['রোড, লেক', 3, 10], '12 রোড, লেক', ''],
    ['the character that comes next', ['র', 7, 7], ADDRESS, `"র" can't be entered here. Please use English letters.`],
    ['what an undo brings back', ['ক রো', 2, 2, 'historyUndo'], '12ক রো লেক রোড', ''],
    ['what had been refused', ['a#', 2, 2, 'historyRedo'], '12a লেক রোড', `"#" can't be entered here.`],
  ])('leave what stood there beside %s', async (_, [text, from, to, inputType = 'insertText'], kept, told) => {
    const host = TestBed.createComponent(HostComponent);
    host.componentInstance.filtered.setValue(ADDRESS);
    await host.whenStable();
    const [field, message] = ['input', 'p'].map((name) => host.nativeElement.querySelector(name));
    field.setRangeText(text, from, to, 'end');
    field.dispatchEvent(new InputEvent('input', { bubbles: true, inputType }));
    await host.whenStable();
    expect([field.value, host.componentInstance.filtered.value, message.textContent]).toEqual([kept, kept, told]);
    // What follows the edit is unchanged, so the caret keeps its distance from the end. For the
    // pasted words: 11 - (10 - 2) = 3, right behind the "a".
    expect(field.selectionStart).toBe(kept.length - (ADDRESS.length - to));

    // Once he has read it and gone on, the message goes when he comes again.
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    field.dispatchEvent(new Event('focus'));
    await host.whenStable();
    expect(message.textContent).toBe('');
  });

  it.each<[what: string, left: string, typed: string, kept: string]>([
    ['its last letter, in another code', 'রমা রা', '\u09df', 'রমা রা\u09df'],
    ['all of it', '', 'রমা রা\u09af\u09bc', 'রমা রা\u09af\u09bc'],
    ['letters from within it', '', 'মায', ''],
  ])('take a stored name again from the beginning of a word: %s', async (_, left, typed, kept) => {
    const host = TestBed.createComponent(HostComponent);
    host.componentInstance.filtered.setValue('রমা রা\u09af\u09bc');
    await host.whenStable();
    const field = host.nativeElement.querySelector('input');
    const enter = (text: string) => {
      field.value = text;
      field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    };
    enter(left);
    // Each letter is added to what the filter has left in the field, as with real typing.
    for (const letter of typed) enter(field.value + letter);
    expect(host.componentInstance.filtered.value).toBe(kept);
  });
});

it('dates are written and read day first', () => {
  TestBed.configureTestingModule({ providers: P2_DATE_SETTINGS });
  const dates = TestBed.inject<DateAdapter<Date>>(DateAdapter);
  const { display, parse } = APP_DATE_FORMATS;
  // 5 March, since months count from 0. Read month first, the result would be 3 May.
  const day = new Date(2024, 2, 5);
  expect(dates.format(day, display.dateInput)).toBe('05/03/2024');
  expect(dates.format(day, display.monthYearLabel)).toBe('Mar 2024');
  expect(dates.parse('31/12/2023', parse.dateInput)).toEqual(new Date(2023, 11, 31));
});
