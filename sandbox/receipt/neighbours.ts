import { Endpoint } from '../endpoint';

const SYSTEMS = { '/sandbox/grievances': 'Grievance System', '/sandbox/department': 'Test Page of a Department' };

const escaped = (text: unknown) => String(text).replace(/[&<>]/g, (mark) => `&#${mark.charCodeAt(0)};`);

/** Plain pages in place of the systems that the portal leads to. They list what came along. */
export function neighbourEndpoints(endpoint: Endpoint): void {
  for (const [path, name] of Object.entries(SYSTEMS)) {
    endpoint<Record<string, string> | undefined>(path, ({ query, body, reply }) => {
      const fields = Object.entries({ ...query, ...body });
      const list = fields.map(([field, value]) => `<dt>${escaped(field)}</dt><dd>${escaped(value)}</dd>`).join('');
      reply.type('text/html; charset=utf-8');
      return `<!doctype html><html lang="en"><title>${name}</title><h1>${name}</h1><dl>${list}</dl></html>`;
    });
  }
}
