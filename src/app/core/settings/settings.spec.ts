/*
 * Checks that readSettings rejects, both on an error status and on a good status whose body is not
 * JSON.
 */
import { readSettings } from './settings';

describe('readSettings', () => {
  afterEach(() => vi.unstubAllGlobals());

  it.each([
    ['an error of the server', () => new Response('{}', { status: 503 })],
    ['a page in place of the file', () => new Response('<!doctype html>')],
  ])('fails on %s', async (_, answer) => {
    vi.stubGlobal('fetch', async () => answer());
    await expect(readSettings()).rejects.toThrow();
  });
});
