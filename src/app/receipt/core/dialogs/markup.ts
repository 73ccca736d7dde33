const MARKS: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' };

/** For names and the like within a dialog's message, which is markup. */
export function asText(text: string): string {
  return text.replace(/[&<>]/g, (mark) => MARKS[mark]!);
}

/** What a reader sees of markup. */
export function textOfMarkup(html: string): string {
  return new DOMParser().parseFromString(html, 'text/html').body.textContent.trim();
}
