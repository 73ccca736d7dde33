import { beforeEach } from 'vitest';
import * as database from 'fake-indexeddb';

// Test files share their packages but not their window: each window gets the one set of database classes.
Object.assign(globalThis, database, { indexedDB: new database.IDBFactory() });

// The simulated page has no layout to scroll.
Element.prototype.scrollIntoView ??= () => undefined;
globalThis.ResizeObserver ??= class {
  observe = () => undefined;
  unobserve = () => undefined;
  disconnect = () => undefined;
};

// Some windows outlive their test file, with what it has stored.
beforeEach(() => {
  sessionStorage.clear();
  localStorage.clear();
});
