import type { FastifyInstance, FastifyRequest } from 'fastify';

export interface UploadedFile {
  fileName: string;
  type: string;
  content: Buffer;
}

declare module 'fastify' {
  interface FastifyRequest {
    /** The body as it came; none when there was none. */
    bodyText?: string;
  }
}

/** Lets every body through, a broken one too: the endpoints judge it, and the list of requests shows it. */
export function readAnyBody(app: FastifyInstance): void {
  app.removeAllContentTypeParsers();
  app.decorateRequest('bodyText');
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (request: FastifyRequest, body: Buffer) => {
    request.bodyText = body.toString();
    return parse(request.headers['content-type'] ?? '', body);
  });
}

async function parse(type: string, body: Buffer): Promise<unknown> {
  if (type.startsWith('multipart/form-data')) {
    return formParts(await new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData());
  }
  const text = body.toString();
  if (type.startsWith('application/x-www-form-urlencoded')) {
    return Object.fromEntries(new URLSearchParams(text));
  }
  try {
    return text === '' ? undefined : JSON.parse(text);
  } catch {
    return text;
  }
}

/** A name that comes once holds its value, one that comes again an array. */
async function formParts(form: FormData): Promise<Record<string, unknown>> {
  const parts: Record<string, unknown> = {};
  for (const name of new Set(form.keys())) {
    const values = await Promise.all(form.getAll(name).map(partValue));
    parts[name] = values.length > 1 ? values : values[0];
  }
  return parts;
}

async function partValue(part: FormDataEntryValue): Promise<string | UploadedFile> {
  return typeof part === 'string'
    ? part
    : { fileName: part.name, type: part.type, content: Buffer.from(await part.arrayBuffer()) };
}
