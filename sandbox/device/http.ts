import type { FormPart, NativeReply, NativeRequest, NativeRequestFailure } from '../../src/app/native/contract';

/** The phone's HTTP client. Its headers stay until they are set anew. */
export class HttpClient {
  headers: Record<string, string> = {};

  async send({ method, url, body, timeout }: NativeRequest): Promise<NativeReply> {
    const headers = new Headers(this.headers);
    if (Array.isArray(body)) headers.delete('Content-Type');
    let response: Response;
    try {
      response = await fetch(url, {
        method,
        headers,
        body: Array.isArray(body) ? form(body) : body,
        signal: timeout ? AbortSignal.timeout(timeout) : undefined,
        credentials: 'omit',
      });
    } catch (error) {
      const timedOut = (error as Error).name === 'TimeoutError';
      throw { status: 0, timedOut, error: String(error) } satisfies NativeRequestFailure;
    }
    if (!response.ok) {
      const failure = {
        status: response.status,
        error: response.statusText,
        body: await base64(await response.blob()),
      };
      throw failure satisfies NativeRequestFailure;
    }
    return {
      status: response.status,
      headers: Object.fromEntries(response.headers),
      body: await base64(await response.blob()),
    };
  }
}

function form(parts: FormPart[]): FormData {
  const data = new FormData();
  for (const { name, value, file } of parts) {
    if (!file) data.append(name, value);
    else {
      // Decoded here: the page's content policy lets nobody fetch a "data:" address.
      const bytes = Uint8Array.from(atob(value), (character) => character.charCodeAt(0));
      data.append(name, new Blob([bytes], { type: file.type }), file.name);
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
