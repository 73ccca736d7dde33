/**
 * More than a field on a small phone shows in large letters. What is locked can't be scrolled, and so is drawn in a text
 * area, which takes the lines that it needs.
 */
export const isLong = (text: string) => text.length > 12;
