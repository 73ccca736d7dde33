/*
 * Decides, for the type of a field, which component draws it and whether its cell takes half a row
 * or a full one. The plain table is what the injection token gives when nobody provides another. A
 * provided table takes its place as a whole, so one that only adds kinds has to spread the plain
 * one into itself.
 */
import { InjectionToken, Type } from '@angular/core';
import { FieldType } from '../form/field';
import { CheckboxComponent } from './checkbox/checkbox.component';
import { DateKindComponent } from './date-field/date-kind.component';
import { HeadingComponent } from './heading/heading.component';
import { MultiSelectComponent } from './multi-select/multi-select.component';
import { ParagraphComponent } from './paragraph/paragraph.component';
import { RadioComponent } from './radio/radio.component';
import { SelectFieldComponent } from './select-field/select-field.component';
import { BreakComponent, LineComponent } from './spacing/spacing';
import { ToggleComponent } from './toggle/toggle.component';
import { TypedFieldComponent } from './typed-field/typed-field.component';

/**
 * Two types list a row and no component: they keep a place of full width that this table leaves
 * empty.
 */
export interface FieldKind {
  /** Without one the cell stays empty. */
  readonly component?: Type<unknown>;
  /**
   * A full cell suits what divides a form, such as headings, paragraphs and lines.
   */
  readonly row: 'half' | 'full';
}

/**
 * Partial, because a type may have no entry; whoever looks one up has to reckon with undefined.
 */
export type FieldKinds = Readonly<Partial<Record<FieldType, FieldKind>>>;

/**
 * Shared by six types, so a change here reaches the text area as well as the number.
 */
const typed: FieldKind = { component: TypedFieldComponent, row: 'half' };
const heading: FieldKind = { component: HeadingComponent, row: 'full' };

/** The kinds that need nothing of a portal. */
export const PLAIN_KINDS: FieldKinds = {
  text: typed,
  email: typed,
  password: typed,
  number: typed,
  tel: typed,
  textarea: typed,
  select: { component: SelectFieldComponent, row: 'half' },
  multi_select: { component: MultiSelectComponent, row: 'half' },
  date: { component: DateKindComponent, row: 'half' },
  radio: { component: RadioComponent, row: 'half' },
  toggle: { component: ToggleComponent, row: 'half' },
  checkbox: { component: CheckboxComponent, row: 'half' },
  p: { component: ParagraphComponent, row: 'full' },
  h1: heading,
  h2: heading,
  h3: heading,
  h4: heading,
  h5: heading,
  h6: heading,
  br: { component: BreakComponent, row: 'full' },
  hr: { component: LineComponent, row: 'full' },
  src_screen: { row: 'full' },
  'child-form': { row: 'full' },
};

/** What draws the fields of a screen. A kind that isn't there leaves its cell empty. */
export const FIELD_KINDS = new InjectionToken<FieldKinds>('FIELD_KINDS', { factory: () => PLAIN_KINDS });
