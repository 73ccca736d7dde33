import { isRecord } from './answer';

/** How JSON begins where a file should be. Files may begin with a brace, too. */
const JSON_START = /^(null)?$|^\{\s*("|\}|$)/;

/**
 * What a server answered where a file should be. Services that send files refuse in JSON, with a good HTTP status. An
 * answer without content, or one that breaks off, refuses without a word.
 */
export function refusalIn<Answer extends { status?: string }>(bytes: Uint8Array): Answer | undefined {
  const silent = { status: '' } as Answer;
  if (!JSON_START.test(new TextDecoder().decode(bytes.subarray(0, 20)).trim())) return undefined;
  try {
    const { resp } = JSON.parse(new TextDecoder().decode(bytes)) as { resp?: Answer };
    if (!isRecord(resp)) return silent;
    return resp.status === 'S' ? undefined : resp;
  } catch {
    return silent;
  }
}
