/*
 * Drives the file field through its rendered page, with a small form at work, real Proofs and
 * HeldFiles, and mocks for the upload, the dialog and the viewer. A test calls render first, since
 * that fills the shared variables, then chooses files through the input and presses buttons found
 * by their labels. The outcome is mostly read through state(), which puts side by side whether the
 * proofs are given, the value of the field and whether an upload is offered.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { Observable, Subject, of, throwError } from 'rxjs';
import { FileViewer } from '../../../../../core/files/file-viewer.service';
import { P2DialogsService } from '../../../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../../../core/portal-services';
import { FieldPlace } from '../../../../../form-engine/fields/field-place';
import { FORM, FormProfile, RECORD } from '../../../../../form-engine/form/form-profile';
import { FormServices } from '../../../../../form-engine/form/form-services';
import { formAtWork } from '../../../../../form-engine/testing/form-fixture';
import { P2GenericFormService } from '../../p2-generic-form.service';
import { Proofs } from '../../proofs';
import { FileFieldComponent } from './file-field.component';
import { HeldFiles } from './held-files';

const MEGABYTE = 2 ** 20;
/**
 * The content is always three bytes; the size is defined over the real one, so a file of 2.5 MB
 * needs no such buffer.
 */
const file = (name: string, size = 3) => Object.defineProperty(new File(['abc'], name), 'size', { value: size });
/**
 * An answer that accepts the files: the reference stands in the first row, under the id of the
 * field.
 */
const taken = (reference: string) => ({ resp: { status: 'S', data: [{ proof: reference }] } });

const upLoadFromUrl = vi.fn<(body: unknown, path: string) => Observable<unknown>>();
const fileDialog = vi.fn<(files: File[], ...more: unknown[]) => Promise<File[]>>();
const view = vi.fn();

let fixture: ComponentFixture<FileFieldComponent>;
let form: ReturnType<typeof formAtWork>;
let proofs: Proofs;
let held: HeldFiles;

// Takes away replies as well as recorded calls, so a test that uploads or opens the dialog has to
// set its own.
beforeEach(() => vi.resetAllMocks());

function render(settings: object = {}, { profile = FORM, mandatory = 'Y' } = {}): void {
  // A test's own settings are spread last and win over these. The limit is a text, as in a
  // described form, and means 1 MB here.
  const defaults = {
    fileInputFieldSettings: { maxSize: '1', multipartFromData: 'true', uploadButtonTooltip: 'Upload', ...settings },
  };
  const proof = { type: 'file', mandatory, action: 'upload@x/proof', defaults };
  // Two more fields stand beside the file, for answers that bring more than a reference.
  form = formAtWork({ proof, title: {}, note: {} }, profile);
  proofs = new Proofs();
  held = new HeldFiles('proof');
  const { scope, rules, services } = form;
  // The component is given the form's first field, so proof has to come first in the fixture.
  const place = { scope: () => scope, state: () => scope.fields[0], rules: () => rules };
  TestBed.configureTestingModule({
    providers: [
      { provide: FieldPlace, useValue: place },
      { provide: FormServices, useValue: services },
      { provide: P2GenericFormService, useValue: { proofs, filesOf: () => held } },
      { provide: REQUEST_CONTROLLER, useValue: { upLoadFromUrl } },
      { provide: P2DialogsService, useValue: { fileDialog } },
      { provide: FileViewer, useValue: { view } },
    ],
  });
  fixture = TestBed.createComponent(FileFieldComponent);
  fixture.detectChanges();
}

const page = () => fixture.nativeElement as HTMLElement;
const labelled = (name: string) => page().querySelector<HTMLElement>(`[aria-label="${name}"]`);

async function settle(): Promise<void> {
  // A timer's callback runs after the promise callbacks already queued, so their results are there
  // when the page is drawn again.
  await new Promise((resolve) => setTimeout(resolve));
  fixture.detectChanges();
}

async function choose(...files: File[]): Promise<void> {
  const chooser = page().querySelector('input')!;
  // The input's own property takes only a FileList, so an array is laid over it. Without
  // configurable, a second choice in the same test would throw.
  Object.defineProperty(chooser, 'files', { value: files, configurable: true });
  chooser.dispatchEvent(new Event('change'));
  await settle();
}

async function upload(): Promise<void> {
  labelled('Upload')!.click();
  await settle();
}

async function takeOut(): Promise<void> {
  // Removes every file from the very array that the dialog was handed, which is how the field
  // learns that they are gone.
  fileDialog.mockImplementation(async (files) => files.splice(0));
  labelled('Click to Expand')!.click();
  await settle();
}

/** Whether the form can be sent, what it would send, and whether an upload is offered. */
const state = () => [proofs.areGiven(), form.scope.value('proof'), !!labelled('Upload')];

it('refuses files from the limit on, by their names', async () => {
  render();
  // The limit itself is already too much: 1,048,576 bytes are refused, one byte less is accepted.
  await choose(file('<b>x</b>.pdf', MEGABYTE), file('huge.pdf', 2.5 * MEGABYTE), file('good.pdf', MEGABYTE - 1));
  expect(page().querySelector('.names')!.textContent).toBe('good.pdf');
  const refusal = (name: string, size: number) =>
    `ERROR: Uploaded file <b>${name}</b> of size <b>${size} MB</b> exceeds maximum allowed file size of ` +
    '<b>1 MB</b> <br>Please try again';
  // Names are escaped before they go into the markup of the message, and sizes are told in whole
  // megabytes, 2.5 as 3.
  expect(form.services.told).toEqual([refusal('&lt;b&gt;x&lt;/b&gt;.pdf', 1), refusal('huge.pdf', 3)]);
});

it('wants other files to be uploaded anew', async () => {
  render();
  await choose(file('a.pdf'), file('b.pdf'), file('c.pdf'));
  expect(page().querySelector('.names')!.textContent).toBe('a.pdf + 2');
  expect(state()).toEqual([false, undefined, true]);

  upLoadFromUrl.mockReturnValue(of(taken('DOC1')));
  await upload();
  expect(state()).toEqual([true, 'DOC1', false]);

  // Takes out a.pdf and b.pdf, so that only c.pdf is left in the array.
  fileDialog.mockImplementation(async (files) => files.splice(0, 2));
  labelled('Click to Expand')!.click();
  await settle();
  expect(page().querySelector('.names')!.textContent).toBe('c.pdf');
  // DOC1 stood for all three files. With two of them gone the reference is emptied, and the
  // remaining file has to be uploaded again.
  expect(state()).toEqual([false, '', true]);
});

// With this profile only a reference closes the field: status 0 without rows is told as a success,
// yet the form still can't be sent.
it.each([
  ['lost', throwError(() => 'Request timed out.'), 'Request timed out.'],
  ['refused', of({ resp: { status: 'F', errDesc: 'A virus' } }), 'ERROR: A virus'],
  ['refused without a word', of({}), 'ERROR: Some Error Occured'],
  ['taken without a reference', of({ resp: { status: '0', data: [] } }), 'SUCCESS: Successfully Uploaded'],
])('stays open when the upload is %s', async (_, reply, told) => {
  render();
  await choose(file('a.pdf'));
  upLoadFromUrl.mockReturnValue(reply);
  await upload();
  expect([form.services.told, ...state()]).toEqual([[told], false, undefined, true]);
});

// Each row brings its own way to read the body: by the names of its parts if it is a FormData, or
// as it stands if it is a list of encoded files.
it.each<[string, (body: unknown) => unknown, unknown]>([
  ['true', (body) => (body as FormData).getAll('file').map((part) => (part as File).name), ['a.txt', 'b.txt']],
  ['false', (body) => body, Array(2).fill('data:application/octet-stream;base64,YWJj')],
])('sends files once, as parts of a form: %s', async (multipartFromData, read, expected) => {
  render({ multipartFromData });
  await choose(file('a.txt'), file('b.txt'));
  // Never answers, so the first upload is still under way when the button is pressed a second
  // time.
  const reply = new Subject();
  upLoadFromUrl.mockReturnValue(reply);
  labelled('Upload')!.click();
  labelled('Upload')!.click();
  // Files may have to be read before the request goes out, so the test waits for the call itself
  // and not for a single timer.
  await vi.waitFor(() => expect(upLoadFromUrl).toHaveBeenCalled());
  expect(upLoadFromUrl.mock.calls.map(([body, path]) => [read(body), path])).toEqual([[expected, 'x/proof']]);
});

it('wants a file that need not be there once it was chosen', async () => {
  render({}, { mandatory: 'N' });
  expect(proofs.areGiven()).toBe(true);
  await choose(file('a.pdf'));
  expect(proofs.areGiven()).toBe(false);
  upLoadFromUrl.mockReturnValue(of(taken('DOC1')));
  await upload();
  expect(proofs.areGiven()).toBe(true);

  // A rule hides the field, and shows it again.
  form.scope.apply([{ id: 'proof', value: '' }]);
  // The chosen file has lost its reference, so it is wanted again although the field is optional.
  expect(proofs.areGiven()).toBe(false);
});

/**
 * In the tests below this profile lets an upload count without a reference, fill only fields that
 * are empty, and put a newer file in the place of one with the same name.
 */
const TRUSTING: FormProfile = {
  ...RECORD,
  trustsUploads: true,
  uploadFillsGaps: true,
  uploadAnswersIn: 'data',
  oneFileToName: true,
};

it('of a stored record need not come again, unless others were chosen', async () => {
  render({}, { profile: TRUSTING });
  expect(proofs.areGiven()).toBe(false);
  held.areStored.set(true);
  form.scope.apply([{ id: 'proof', value: 'DOC1' }]);
  expect(proofs.areGiven()).toBe(true);

  await choose(file('a.pdf'));
  // The stored reference keeps its place in the form, but doesn't count while a newly chosen file
  // waits for its upload.
  expect(state()).toEqual([false, 'DOC1', true]);
  const data = [{ proof: 'DOC2', title: 'New', note: 'New' }];
  upLoadFromUrl.mockReturnValue(of({ resp: { status: 'S', files: [{ note: 'a.pdf' }], data } }));
  // Filled before the upload, while note is left empty. The answer offers New for both, so title
  // stays Old and note becomes New.
  form.scope.apply([{ id: 'title', value: 'Old' }]);
  await upload();
  expect([...state(), form.scope.value('title'), form.scope.value('note')]).toEqual([
    true,
    'DOC2',
    false,
    'Old',
    'New',
  ]);

  // It is the user's to correct what the servers read in the file.
  form.scope.apply([{ id: 'note', value: 'Corrected' }]);
  expect(proofs.areGiven()).toBe(true);

  // Without the new one the old one is there again.
  await takeOut();
  expect(state()).toEqual([true, 'DOC1', false]);
});

// The ways back are functions because proofs and the page exist only after render has run.
it.each<[string, () => unknown]>([
  ['taken out again', () => takeOut()],
  ['reset', () => proofs.renew('reset')],
])('leaves what stood there before an upload that is %s', async (_, undo) => {
  render({}, { profile: RECORD, mandatory: 'N' });
  const stored = { proof: 'DOC1', title: 'Deed', note: '' };
  form.scope.apply(Object.entries(stored).map(([id, value]) => ({ id, value })));
  await choose(file('wrong.pdf'));
  const data = [{ proof: 'DOC2', title: 'Wrong', note: 'Wrong' }];
  upLoadFromUrl.mockReturnValue(of({ resp: { status: 'S', data } }));
  await upload();
  // Here the upload writes over the title as well, so Deed and the empty note both have to be
  // brought back afterwards.
  expect(form.scope.record.toModel()).toEqual(data[0]);
  await undo();
  expect(form.scope.record.toModel()).toEqual(stored);
});

it('is there once trusted servers have taken it without a reference', async () => {
  render({}, { profile: TRUSTING });
  // Two files share a name; their sizes, 1 and 2, tell them apart.
  const [first, other, last] = [file('a.pdf', 1), file('b.pdf'), file('a.pdf', 2)];
  await choose(first, other, last);
  fileDialog.mockImplementation(async (files) => files);
  labelled('Click to Expand')!.click();
  await settle();
  // The later a.pdf takes the position of the earlier one, so three chosen files leave two, in
  // this order.
  expect(held.files()).toEqual([last, other]);

  // What they describe, but haven't kept, fills nothing.
  upLoadFromUrl.mockReturnValue(of({ resp: { status: '0', files: [], data: [{ proof: 'DOC1' }] } }));
  await upload();
  // The form may be sent, but DOC1 isn't taken over because the list of kept files is empty, and
  // the upload stays on offer.
  expect(state()).toEqual([true, undefined, true]);
});

it('of a record shows a chosen file, and lets one be picked of several', async () => {
  render({}, { profile: RECORD });
  const [a, b] = [file('a.pdf'), file('b.html')];
  await choose(a);
  labelled('Preview File')!.click();
  expect(view.mock.calls).toEqual([[a]]);

  await choose(a, b);
  labelled('Preview File')!.click();
  // Still the one call from before: with two files the button opens the dialog instead of the
  // viewer.
  expect(view).toHaveBeenCalledTimes(1);
  // The last argument to the dialog carries the function that shows a file; calling it does what
  // the user's pick would do.
  const { view: pick } = fileDialog.mock.lastCall!.at(-1) as { view: (file: File) => void };
  pick(b);
  expect(view.mock.lastCall).toEqual([b]);
});
