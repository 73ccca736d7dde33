/*
 * Decodes an asset record's first entry from Base64 to HTML text; another type or no entry throws.
 */
import { textFromBase64 } from '../../../core/request/base64';
import { P2AssetRecord } from './p2-storage.service';

export function htmlOf({ data }: P2AssetRecord): string {
  const [asset] = data ?? [];
  if (asset?.a_type !== 'HTML') throw new TypeError('The asset is no HTML text.');
  return textFromBase64(asset.a_content);
}
