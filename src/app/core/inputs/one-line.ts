/** For fields of one line, which would otherwise join the words around a line break. */
export const onOneLine = (text: string) => text.replace(/\s*[\r\n]+\s*/g, ' ');
