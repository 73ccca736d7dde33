import { TextBlock } from '../pages';

export interface PlacedText {
  text: string;
  isStrong: boolean;
  /** Stands alone between two texts of the server. */
  between?: string;
}

/** The server's texts in the places that the page has for them. What is missing leaves no trace. */
export function placeTexts(blocks: readonly TextBlock[], texts: readonly string[]): PlacedText[] {
  let next = 0;
  return blocks.flatMap((block) => {
    if (typeof block === 'object') {
      return texts[next - 1] && texts[next] ? [{ text: '', isStrong: false, between: block.between }] : [];
    }
    const text = texts[next++];
    return text ? [{ text, isStrong: block === 'strong' }] : [];
  });
}
