/*
 * Finds the upload services that file fields name, and takes the files sent to them. A field's
 * settings decide how the body is read, as form parts or as a list of data URLs, and both readers
 * return the same shape, or undefined if the body doesn't fit. A body that breaks the field's
 * settings ends in a `Fault`, an unwanted kind of file in a `Refusal`, and nothing is kept in
 * either case.
 */
import { Refusal, success } from '../../endpoint';
import type { UploadedFile } from '../../body';
import { Fault } from '../portal-endpoint';
import type { PortalState } from '../state';
import type { Definition, Field } from './definition';
import { nextNumber, UploadedDocument } from './records';

/** The upload services that file fields name, each with its field. */
export function uploadServices(definitions: readonly Definition[]): Map<string, Field> {
  const files = definitions.flatMap(({ fields }) => fields.filter(({ type }) => type === 'file'));
  // The service is what follows the "@": "upload@api/file/upld/mp/yelt.idProof" gives
  // "api/file/upld/mp/yelt.idProof". If two fields name the same service, the later one wins.
  return new Map(files.map((field) => [field.action!.split('@')[1], field]));
}

/** Keeps the files and answers their reference as the field's value. The vendors' servers also say what they have got. */
export function takeUpload({ id, defaults }: Field, body: unknown, { documents }: PortalState, forVendor: boolean) {
  const { accept, multi, multipartFromData, maxSize } = defaults!.fileInputFieldSettings!;
  const files = multipartFromData === 'true' ? formFiles(body) : textFiles(body);
  if (!files?.length) throw new Fault('no files in the way that the field asks for');
  if (files.length > 1 && multi !== 'true') throw new Fault('several files');
  // With a `maxSize` of "2" the limit is 2 * 1048576 = 2097152 bytes, and a file of exactly that
  // size is already too large.
  if (maxSize && files.some(({ size }) => size >= Number(maxSize) * 2 ** 20)) throw new Fault('a file too large');
  const kinds = accept.split(',').map((kind) => kind.replace('*', ''));
  if (!files.every(({ type }) => kinds.some((kind) => type.startsWith(kind)))) {
    throw new Refusal('Files of this kind are not taken here.');
  }
  // Numbered by the count of documents so far, so this has to come before the push.
  const reference = nextNumber('DOC', documents.length);
  documents.push({ reference, files });
  const values = [{ [id]: reference }];
  return success(values, { files: forVendor ? files.map(({ name = 'file' }) => ({ fileName: name })) : values });
}

type Files = UploadedDocument['files'];

function formFiles(body: unknown): Files | undefined {
  const parts = Object.entries((body ?? {}) as Record<string, UploadedFile | UploadedFile[]>);
  // One part under another name spoils the whole body.
  if (parts.some(([name]) => name !== 'file')) return undefined;
  return parts.flatMap(([, files]) =>
    [files].flat().map(({ fileName, type, content }) => ({ name: fileName, type, size: content.length })),
  );
}

function textFiles(body: unknown): Files | undefined {
  if (!Array.isArray(body)) return undefined;
  // The `s` flag lets the base64 text contain line breaks. Data URLs carry no file name, so a
  // vendor's reply calls such files "file".
  const parts = body.map((text) => /^data:([^;,]*);base64,(.*)$/s.exec(String(text)));
  return parts.some((part) => !part)
    ? undefined
    : parts.map((part) => ({ type: part![1], size: Buffer.from(part![2], 'base64').length }));
}
