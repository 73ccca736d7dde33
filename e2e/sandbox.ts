import { resolve } from 'node:path';
import { BrowserContext, test as base } from '@playwright/test';
import type { ReceivedRequest, Switch } from '../sandbox/control';
import { Sandbox, startSandbox } from '../sandbox/server';
import { DEVICE_COOKIE, SETTINGS_COOKIE } from '../sandbox/site';
import type { SandboxState } from '../sandbox/state';
import { expectAccessible } from './accessible';
import { useByHand } from './hand';

export { expect } from '@playwright/test';

/** The sandbox as a test sees it: fresh at its start, and its own until its end. */
export class TestSandbox {
  constructor(
    private readonly server: Sandbox,
    private readonly context: BrowserContext,
  ) {}

  /** What the servers remember; a test may change it. */
  get state(): SandboxState {
    return this.server.control.state;
  }

  /** Changes the next answers of an endpoint, named by the start of its path. */
  fail(path: string, answer: Switch): void {
    this.server.control.fail(path, answer);
  }

  /** The requests received so far. */
  requests(path?: string): ReceivedRequest[] {
    return this.server.control.requests(path);
  }

  reset(): void {
    this.server.control.reset();
  }

  /** Puts the simulated phone under the pages opened from now on. */
  device(platform: 'android' | 'ios'): Promise<void> {
    return this.remember(DEVICE_COOKIE, platform);
  }

  /** Overrides fields of the settings file for the pages opened from now on. */
  settings(fields: Record<string, unknown>): Promise<void> {
    return this.remember(SETTINGS_COOKIE, encodeURIComponent(JSON.stringify(fields)));
  }

  private remember(name: string, value: string): Promise<void> {
    return this.context.addCookies([{ name, value, url: this.server.address }]);
  }
}

export const test = base.extend<{ sandbox: TestSandbox }, { server: Sandbox }>({
  server: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads the names of the fixtures from here
    async ({}, use) => {
      const server = await startSandbox({ port: 0, distDir: resolve('dist') });
      await use(server);
      await server.close();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server.address),
  page: async ({ page }, use, info) => {
    await useByHand(page);
    await use(page);
    // Every walk ends with a look at the screen that it has reached.
    if (info.status === info.expectedStatus && /^http/.test(page.url())) await expectAccessible(page);
  },
  sandbox: [
    async ({ server, browser, context }, use) => {
      server.control.reset();
      // They would lie over every home page.
      server.control.state.portals.notices = [];
      await use(new TestSandbox(server, context));
      // A visitor who stays signs out when idle: the sandbox would hear of it in a later test.
      for (const other of browser.contexts()) if (other !== context) await other.close();
    },
    { auto: true },
  ],
});
