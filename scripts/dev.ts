import { spawn } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { SERVER_PATHS } from '../sandbox/server-paths';
import { startSandbox } from '../sandbox/server';

const PROXY = '.angular/proxy.json';

// The sandbox answers for the servers and the phone; the app itself comes from Angular's server, with live reload.
const { address: target } = await startSandbox({ port: 0, distDir: resolve('public') });
const paths = [...SERVER_PATHS, '/settings.json', '/native-bridge.js'];
mkdirSync('.angular', { recursive: true });
writeFileSync(PROXY, JSON.stringify(Object.fromEntries(paths.map((path) => [path, { target }]))));

const options = ['serve', '--port', process.env['PORT'] ?? '4200', '--proxy-config', PROXY];
spawn(process.execPath, ['node_modules/@angular/cli/bin/ng.js', ...options], { stdio: 'inherit' }).on('exit', (code) =>
  process.exit(code ?? 1),
);
