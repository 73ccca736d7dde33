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
        body: Array.isArray(body) ? await form(body) : body,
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

async function form(parts: FormPart[]): Promise<FormData> {
  const data = new FormData();
  for (const { name, value, file } of parts) {
    if (!file) data.append(name, value);
    else {
      const content = await (await fetch(`data:${file.type};base64,${value}`)).blob();
      data.append(name, content, file.name);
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
