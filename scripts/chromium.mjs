// Finds the browser for the browser tests. Run as a program, it installs one where it can.
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** @returns {string | undefined} the setting CHROMIUM, else the first browser on PATH */
export function findChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return process.env.CHROMIUM || folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(isProgram);
}

/** @param {string} path */
function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** @param {string[]} args */
function apt(...args) {
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  return spawnSync('apt-get', ['-qq', ...args], { env, stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
}

if (process.argv[1] === fileURLToPath(import.meta.url) && !findChromium()) {
  if (process.getuid?.() === 0) {
    console.log('Installing Chromium …');
    apt('update');
    apt('install', '-y', 'chromium');
  }
  if (!findChromium()) {
    console.error('The browser tests need Chromium: install it, or set CHROMIUM to the path of its program.');
    process.exit(1);
  }
}
