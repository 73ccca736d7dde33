/*
 * Checks which paths and extra members come out of a button's action, from plain ids to JSON with
 * several services.
 */
import { recordServices } from './record-services';

const json = (...service: object[]) => JSON.stringify({ service });

// A service named twice is called once, and of two payload records only x: 1 is kept.
it.each<[string, paths: string[], extra: object]>([
  ['a.save', ['api/json/a.save'], {}],
  ['ui@a.form', ['api/ui/g/a.form'], {}],
  ['4711', ['api/json/4711'], {}],
  [json({ serviceName: 'a/b', servicePayload: [{ x: 1, y: 2 }, { z: 3 }] }), ['a/b'], { x: 1 }],
  [json({ serviceName: 'a' }, { serviceName: 'b' }, { serviceName: 'a' }), ['api/json/a', 'api/json/b'], {}],
  // None of these leads anywhere.
  ['', [], {}],
  ['route@/pavex', [], {}],
  ['{}', [], {}],
])('the action %s calls %j', (action, paths, extra) => {
  expect(recordServices(action)).toEqual({ paths, extra });
});
