/*
 * Steers the sandbox over HTTP, from a browser's address bar or with JSON. Some routes act on the
 * `Control`, whose state is the same for everybody; the device and the settings go into cookies
 * and so hold for one browser. `given` merges query and body into one object, with `value` turning
 * query texts into typed values, and `remember` writes or clears a cookie and leads to the start
 * page.
 */
import { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { Control, Switch } from './control';
import { DEVICE_COOKIE, DEVICES, SETTINGS_COOKIE } from './site';

const HELP = `Switches of the sandbox

/sandbox/reset                                   seed afresh, forget switches and requests
/sandbox/fail?path=/mobile&status=503&times=3  what the next answers of an endpoint are; also, instead of status:
                                                 errCode, errDesc, delay, body, noData=true, merge={...}
/sandbox/requests?path=/mobile                   the requests received
/sandbox/messages                                the text messages sent; ?since= milliseconds since 1970
/sandbox/device/android, or ios, or none         the simulated phone, for this browser
/sandbox/settings?isMobileApp=false              other settings, for this browser; without any: as shipped
`;

/** The switches at addresses: by query for a person, or by a JSON body. */
export function serveSwitches(app: FastifyInstance, control: Control): void {
  app.get('/sandbox', () => HELP);
  app.all('/sandbox/reset', () => {
    control.reset();
    return { done: true };
  });
  app.all('/sandbox/fail', (request, reply) => {
    // `path` is split off and the rest is the answer to give: "?path=/mobile&status=503&times=3"
    // leaves { status: 503, times: 3 }, with numbers rather than texts.
    const { path, ...answer } = given(request) as Switch & { path?: string };
    if (!path) {
      return reply.code(400).send({ error: 'path is missing' });
    }
    control.fail(path, answer);
    return { done: true };
  });
  app.get('/sandbox/requests', (request) => control.requests((request.query as { path?: string }).path));
  app.get('/sandbox/messages', (request) => {
    const { since = 0 } = request.query as { since?: string };
    // `since` arrives as text. One that is no number becomes NaN, and no message passes the
    // comparison.
    return control.state.textMessages.filter(({ time }) => time >= Number(since));
  });
  // For the simulated phone: its browser shows pages that the app has written.
  app.get('/sandbox/page', (request, reply) => {
    const { written = '' } = request.query as { written?: string };
    return reply.type('text/html; charset=utf-8').send(Buffer.from(written, 'base64'));
  });
  app.get('/sandbox/device/:platform', (request, reply) => {
    const { platform } = request.params as { platform: string };
    if (platform !== 'none' && !DEVICES.includes(platform)) {
      return reply.code(404).send({ error: `device ${DEVICES.join(', ')} or none` });
    }
    // An empty value makes `remember` clear the cookie.
    return remember(reply, DEVICE_COOKIE, platform === 'none' ? '' : platform);
  });
  app.get('/sandbox/settings', (request, reply) => {
    const settings = given(request);
    // The cookie is written whole, so settings from an earlier call are dropped unless they are
    // given again.
    return remember(reply, SETTINGS_COOKIE, Object.keys(settings).length ? JSON.stringify(settings) : '');
  });
}

/**
 * Clearing needs the same path as setting, or the browser would keep the cookie.
 */
function remember(reply: FastifyReply, cookie: string, value: string): FastifyReply {
  return (value ? reply.setCookie(cookie, value, { path: '/' }) : reply.clearCookie(cookie, { path: '/' })).redirect(
    '/',
  );
}

function given(request: FastifyRequest): Record<string, unknown> {
  const query = Object.entries(request.query as Record<string, string>);
  // The body comes last and wins over the query. Its values are typed already and are not parsed;
  // a missing body adds nothing.
  return { ...Object.fromEntries(query.map(([key, text]) => [key, value(text)])), ...(request.body as object) };
}

/**
 * Reads a query text as JSON where it can: "false" becomes a boolean and "503" a number, while
 * "/mobile" is no JSON and stays text. Digits meant as text need quotes of their own.
 */
function value(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
