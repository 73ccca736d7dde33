/*
 * Starts the sandbox server and returns its address, its control and a way to close it. Body
 * parsing, cookies, switches and the site are set up first, then each area registers its endpoints
 * through one shared function. Listening comes last, since Fastify takes no new routes once it has
 * started.
 */
import { AddressInfo } from 'node:net';
import cookie from '@fastify/cookie';
import fastify from 'fastify';
import { readAnyBody } from './body';
import { Control } from './control';
import { employeeArea } from './employee/area';
import { Endpoint, endpoints } from './endpoint';
import { portalArea } from './receipt/area';
import { SERVER_PATHS } from './server-paths';
import { serveSite } from './site';
import { serveSwitches } from './switches';

/** One entry for each area of endpoints. */
const AREAS: ((endpoint: Endpoint) => void)[] = [employeeArea, portalArea];

export interface Sandbox {
  address: string;
  control: Control;
  close(): Promise<void>;
}

/** Port 0 takes a free one. */
export async function startSandbox({ port, distDir }: { port: number; distDir: string }): Promise<Sandbox> {
  // Bodies may have up to 64 MiB. Closing does not wait for connections that browsers keep open.
  const app = fastify({ bodyLimit: 64 * 2 ** 20, forceCloseConnections: true });
  const control = new Control();
  readAnyBody(app);
  app.register(cookie);
  serveSwitches(app, control);
  serveSite(app, distDir);

  const endpoint = endpoints(app, control);
  AREAS.forEach((register) => register(endpoint));
  // Whatever no area answers is still listed and can be switched.
  SERVER_PATHS.filter((path) => path !== '/sandbox').forEach((path) =>
    endpoint(path, ({ reply }) => {
      reply.code(404);
      return 'Not found';
    }),
  );

  await app.listen({ port, host: '127.0.0.1' });
  // With port 0 the real port is known only after listening.
  const { port: taken } = app.server.address() as AddressInfo;
  return { address: `http://127.0.0.1:${taken}`, control, close: () => app.close() };
}
