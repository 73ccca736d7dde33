import type { FormPart, NativeReply, NativeRequest, NativeRequestFailure } from '../../src/app/native/contract';

/** The phone's HTTP client. It sends the headers that it is given; a browser just keeps "Origin" and "Referer" its own. */
export async function send({ method, url, headers, body, timeout }: NativeRequest): Promise<NativeReply> {
  try {
    const response = await fetch(url, {
      method,
      headers,
      body: Array.isArray(body) ? form(body) : body,
      signal: timeout ? AbortSignal.timeout(timeout) : undefined,
      credentials: 'omit',
    });
    return {
      status: response.status,
      headers: Object.fromEntries([...response.headers].map(([name, value]) => [name, utf8(value)])),
      body: await base64(await response.blob()),
    };
  } catch (error) {
    throw { status: 0, timedOut: (error as Error).name === 'TimeoutError' } satisfies NativeRequestFailure;
  }
}

/** Browsers hand on each byte of a header as a character. */
function utf8(value: string): string {
  return new TextDecoder().decode(Uint8Array.from(value, (character) => character.charCodeAt(0)));
}

function form(parts: FormPart[]): FormData {
  const data = new FormData();
  for (const part of parts) {
    if ('text' in part) data.append(part.name, part.text);
    else {
      // Decoded here: the page's content policy lets nobody fetch a "data:" address.
      const bytes = Uint8Array.from(atob(part.file.content), (character) => character.charCodeAt(0));
      data.append(part.name, new Blob([bytes], { type: part.file.type }), part.file.name);
    }
  }
  return data;
}

function base64(content: Blob): Promise<string> {
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '');
    reader.readAsDataURL(content);
  });
}
