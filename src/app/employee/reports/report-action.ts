/** What the button in a row asks for. */
export interface ReportAction {
  readonly label: string;
  /** In lower case: "get" a file, "post" nothing, anything else the row's own details. */
  readonly method: string;
  readonly address: string;
}

/** Reads "label#method@address". The address may hold either mark itself. */
export function parseActionBtn(cell: string): ReportAction {
  const [label, call] = splitOnce(cell, '#');
  const [method, address] = splitOnce(call, '@');
  return { label: label.toLowerCase(), method: method.trim().toLowerCase(), address };
}

function splitOnce(text: string, mark: string): [before: string, after: string] {
  const at = text.indexOf(mark);
  return at < 0 ? [text, ''] : [text.slice(0, at), text.slice(at + 1)];
}
