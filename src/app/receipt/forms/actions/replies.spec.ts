/*
 * Runs readReply over one table, in which each row gives the kind of request, the reply, whether
 * it counts as good, and the text told.
 */
import { ReplyOf, readReply } from './replies';

/**
 * With a text in both places, the expected message shows which one is preferred: "inner" for a
 * save, "top" for a record.
 */
const BOTH = { msg: 'top', data: { msg: 'inner' } };
const failure = 'Some Error Occured';

// Status "P" with "S" inside the data is good for a save but not for a record, and a row service
// with "S" but no text is a failure.
it.each<[of: ReplyOf, reply: object, good: boolean, message: string]>([
  ['save', { status: 'S', ...BOTH }, true, 'inner'],
  ['save', { status: 0, msg: 'top' }, true, 'top'],
  ['save', { status: 'P', data: { status: 'S', msg: 'inner' } }, true, 'inner'],
  ['save', { status: 'F', errDesc: 'why', ...BOTH }, false, 'top'],
  ['save', { status: 'F', errDesc: 'why' }, false, 'why'],
  ['record', { status: '0', ...BOTH }, true, 'top'],
  ['record', { status: 'P', data: { status: 'S' } }, false, failure],
  ['reviewed gateway call', { status: 'S', ...BOTH }, true, 'inner'],
  ['reviewed gateway call', { status: 'F', errDesc: 'why', ...BOTH }, false, 'inner'],
  ['gateway call', { status: 'F', errDesc: 'why', ...BOTH }, false, 'why'],
  ['row service', { status: 'S', data: { msg: 'inner' } }, true, 'inner'],
  ['row service', { status: 'S' }, false, failure],
  ['row service', { status: 'F', errDesc: 'why', data: {} }, false, 'why'],
  ['row service', { status: 'F', errDesc: 'why', data: { errDesc: 'inner' } }, false, 'inner'],
  ['upload', { status: 'S', ...BOTH }, true, 'Successfully Uploaded'],
  ['upload', { status: 'F', ...BOTH }, false, failure],
])('the reply to a %s %o is told as %s "%s"', (of, reply, good, message) => {
  expect(readReply(of, reply as Record<string, unknown>)).toEqual({ good, message });
});
