import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import fastifyStatic from '@fastify/static';
import { build } from 'esbuild';
import { FastifyInstance, FastifyRequest } from 'fastify';
import { isUnder, pathOf } from './paths';
import { SERVER_PATHS } from './server-paths';
import { WEB_APP_KEYS } from './stamp-vendor/web-app-keys';

export const DEVICES = ['android', 'ios'];
/** Cookies, so that each browser context has a device and settings of its own. */
export const DEVICE_COOKIE = 'sandbox-device';
export const SETTINGS_COOKIE = 'sandbox-settings';

/** What the app may load and run, as the README tells those who deploy it. */
const POLICY = [
  "default-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' data: blob:",
  "object-src 'none'",
  "base-uri 'self'",
  "frame-ancestors 'self'",
].join('; ');

/** Serves the built app: its files, its settings, the phone's bridge, and the start page for its own addresses. */
export function serveSite(app: FastifyInstance, distDir: string): void {
  app.register(fastifyStatic, {
    root: distDir,
    preCompressed: true,
    cacheControl: false,
    setHeaders: (reply, path) => {
      const hashed = /-[\w-]{8}\.\w+(\.br|\.gz)?$/.test(path);
      reply.setHeader('cache-control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
      if (/index\.html(\.br|\.gz)?$/.test(path)) reply.setHeader('content-security-policy', POLICY);
    },
  });

  app.get('/settings.json', async (request, reply) => {
    const shipped = JSON.parse(await readFile(join(distDir, 'settings.json'), 'utf8'));
    const platform = deviceOf(request);
    const override = JSON.parse(request.cookies[SETTINGS_COOKIE] ?? '{}');
    reply.header('cache-control', 'no-cache');
    return { ...shipped, ...WEB_APP_KEYS, ...(platform && { isIos: platform === 'ios' }), ...override };
  });

  app.get('/native-bridge.js', async (request, reply) => {
    const platform = deviceOf(request);
    reply.header('cache-control', 'no-store');
    return platform ? reply.type('text/javascript').send(await bridgeScript(platform)) : reply.callNotFound();
  });

  app.setNotFoundHandler((request, reply) => {
    const path = pathOf(request.url);
    const isPage = !SERVER_PATHS.some((start) => isUnder(path, start)) && !/\.[^/]*$/.test(path);
    return isPage && ['GET', 'HEAD'].includes(request.method)
      ? reply.sendFile('index.html')
      : reply.code(404).type('text/plain').send('Not found');
  });
}

function deviceOf(request: FastifyRequest): string | undefined {
  return DEVICES.find((platform) => platform === request.cookies[DEVICE_COOKIE]);
}

const scripts = new Map<string, Promise<string>>();

function bridgeScript(platform: string): Promise<string> {
  const script = scripts.get(platform) ?? bundle(platform);
  scripts.set(platform, script);
  return script;
}

async function bundle(platform: string): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [join(import.meta.dirname, 'device/bridge.ts')],
    bundle: true,
    write: false,
    format: 'iife',
    define: { DEVICE_PLATFORM: JSON.stringify(platform) },
    // The SQL package asks for them only where there is no browser.
    external: ['node:*'],
  });
  return outputFiles[0].text;
}
