/*
 * Exercises a real `DocumentSet` against faked server, session, file and message services, so that
 * the rules about rows, places and deletions are checked without a network or a screen. Rows are
 * set or pushed first, then the server's list is fetched, files are chosen, and uploads or
 * deletions follow; the assertions read the rows' state and the arguments that reached the server.
 * Some cases run for two families of settings: one matches stored files to existing rows, the
 * other builds its rows from the list. The mocks are shared by the tests, so their answers have to
 * be set anew in each.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { SourceDevice } from '../../../core/employee-configuration/source-device';
import { FileDirService } from '../../../core/files/file-dir.service';
import {
  FileUploadDownloadService,
  StoredDocument,
} from '../../../core/employee-requests/file-upload-download.service';
import { LEAVE_DOCUMENTS } from '../../leave/leave.settings';
import { ApplicationMessages } from '../application-messages.service';
import { ApplicationSession } from '../application-session';
import { DocumentSet } from './document-set';
import { DocumentOwner, DocumentSettings } from './document-settings';

/**
 * The family whose rows come from the server's list. It sends the row's position instead of a
 * generated place, names the employee by `empNo` on upload, and adds the device's id to the list
 * request only.
 */
const MAKING: DocumentSettings = {
  reqType: 'TOUR',
  deletedAs: 'TOUR_TA',
  moduleIdWith: 'list',
  uploadedFor: 'empNo',
  fileRef1: 'position',
  storedList: 'makes',
  describedByFileName: true,
  emptyChoice: 'ignored',
};
/**
 * By default a small PDF that passes both the size and the type check, so a test that isn't about
 * faults can't fail because of them.
 */
const file = (name = 'a.pdf', size = 3, type = 'application/pdf') => new File([new Uint8Array(size)], name, { type });
/**
 * The id doubles as the place unless given, which gives a complete handle: `storedAs('31', '7')`
 * is document 7 with content `c7` in place 31. The description is empty, so a family that
 * describes by file name falls back to `7.pdf`.
 */
const storedAs = (purposeDocId: string, docId = purposeDocId): StoredDocument => ({
  purposeDocId,
  docId,
  contentId: `c${docId}`,
  fileName: `${docId}.pdf`,
  fileDesc: '',
});

describe('the documents of an application', () => {
  const server = { uploadFile: vi.fn(), getFileList: vi.fn(), deleteFile: vi.fn(), downloadFile: vi.fn() };
  // The limit itself is still allowed, as only a larger size is a fault. `text/xml` is left out on
  // purpose of the accepted types: `choose` has to turn it into `application/xml` first.
  const files = {
    maxFileSize: 1048576,
    validFileTypes: ['application/pdf', 'application/xml'],
    announceDownload: vi.fn(),
    reportUnsaved: vi.fn(),
    saveFile: vi.fn(),
    checkPermission: vi.fn(),
  };
  const messages = { confirm: vi.fn(), showSuccess: vi.fn() };

  // Resetting also drops answers that were queued but not used. Afterwards `confirm` yields
  // undefined, which counts as a refusal, so a test that deletes stored files must agree
  // explicitly. Deletions succeed with an empty message by default.
  beforeEach(() => {
    vi.resetAllMocks();
    server.deleteFile.mockReturnValue(of({ msg: '' }));
  });

  // The session runs work at once and passes observables through unchanged. It has no `taken`, so
  // the list counts as known from the start and a test may upload without fetching. The set
  // injects its services in its fields and must therefore be created in an injection context.
  function documentsOf(settings: DocumentSettings, owner: Partial<DocumentOwner> = {}) {
    const run = (work: () => Promise<unknown>) => work();
    const same = (source: Observable<unknown>) => source;
    TestBed.configureTestingModule({
      providers: [
        { provide: ApplicationSession, useValue: { act: run, unlessAbandoned: run, counted: same, untilClosed: same } },
        { provide: ApplicationMessages, useValue: messages },
        { provide: FileUploadDownloadService, useValue: server },
        { provide: FileDirService, useValue: files },
        { provide: SourceDevice, useValue: { getSrcId: () => 'android' } },
        { provide: Config, useValue: { getLang: () => 'eng' } },
      ],
    });
    // The two employee numbers differ so that an assertion can tell which of them was sent. A test
    // overrides single members through `owner`.
    const of2001 = { empId: () => '52001', empNo: () => '2001', reqSubType1: () => undefined, isEditable: () => true };
    return TestBed.runInInjectionContext(() => new DocumentSet(settings, { ...of2001, ...owner }));
  }

  it.each([
    ['a.pdf', 1048576, 'application/pdf', []],
    ['a.xml', 1, 'text/xml', []],
    ['a.pdf', 1048577, 'application/pdf', ['FILE_SIZE']],
    ['a.gif', 1048577, 'image/gif', ['FILE_SIZE', 'FILE_FORMAT']],
  ])('take or refuse %s of %i bytes as %s', (name, size, type, faults) => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.pushDoc();
    const [row] = documents.free();
    // With a description present, faults are the only thing left that can make the set invalid.
    row!.description.setValue('Ticket');
    documents.choose(row!, file(name, size, type));
    expect([row!.faults(), documents.isInvalid()]).toEqual([faults, faults.length > 0]);
  });

  it('need what is mandatory, and a description for each added file', () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.setFixed([{ reference: '31', isRequired: true }, { reference: '32' }]);
    documents.pushDoc();
    // Five states follow: the mandatory file 31 is missing; it is chosen while the added row is
    // still blank, which does no harm; the added row has a file but no description; it has both;
    // the mandatory choice is emptied again. The optional 32 never matters.
    const states = [documents.isInvalid()];
    documents.choose(documents.fixed()[0]!, file());
    states.push(documents.isInvalid());
    documents.choose(documents.free()[0]!, file());
    states.push(documents.isInvalid());
    documents.free()[0]!.description.setValue('Ticket');
    states.push(documents.isInvalid());
    documents.choose(documents.fixed()[0]!, undefined);
    states.push(documents.isInvalid());
    expect(states).toEqual([true, false, true, false, true]);
  });

  it('go out at once, each answer to its own row; one that fails keeps what was stored', async () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.setFixed([{ reference: '31', description: 'Certificate' }]);
    documents.setFree(['upload_2001_1', 'upload_2001_2'].map((reference) => ({ reference })));
    server.getFileList.mockReturnValue(of([storedAs('31', '7'), storedAs('upload_2001_2', '8')]));
    await documents.fetchDownloadFileList('5001');
    const rows = [...documents.fixed(), ...documents.free()];
    rows.forEach((row, index) => documents.choose(row, file(`new${index}.pdf`)));
    const answers = rows.map(() => new Subject());
    // The answers are queued in row order, which is the order in which the uploads are started.
    answers.forEach((answer) => server.uploadFile.mockReturnValueOnce(answer));

    // Not awaited yet: all three uploads subscribe during this call, and a Subject doesn't repeat
    // a value to those who come later. Answering last to first then shows that no result depends
    // on the order of arrival.
    const result = documents.uploadFiles('5001');
    // An empty `contentId` makes the handle incomplete, so this upload counts as failed and the
    // row returns to its stored document 8.
    answers[2]!.next({ docId: '9', contentId: '' });
    answers[1]!.next({ docId: '10', contentId: 'c10' });
    answers[0]!.next({ docId: '11', contentId: 'c11' });

    expect(await result).toEqual({ sent: 3, failed: 1 });
    expect(rows.map((row) => [row.fileName(), row.stored()?.docId, row.waiting()])).toEqual([
      ['new0.pdf', '11', undefined],
      ['new1.pdf', '10', undefined],
      ['8.pdf', '8', undefined],
    ]);
    // Only document 7 was replaced. The second row had nothing stored, and the third still needs
    // document 8.
    expect(server.deleteFile.mock.calls).toEqual([
      [{ refId: '5001', reqType: 'LEAVE', docId: '7', contentId: 'c7' }, { silent: true }],
    ]);
    expect(server.uploadFile.mock.calls[0]![1]).toEqual({
      refId: '5001',
      reqType: 'LEAVE',
      fileDesc: 'Certificate',
      fileRef1: '31',
      refEmpId: '52001',
      reqSubType1: undefined,
      moduleId: 'android',
    });
  });

  it('follow the habits of their family', async () => {
    const documents = documentsOf(MAKING, { startsWithRow: () => true });
    // The first list is empty, so `startsWithRow` supplies one blank row. The second fetch drops
    // that row, since it has neither a file nor a description, and makes one for document 7.
    server.getFileList.mockReturnValueOnce(of([])).mockReturnValueOnce(of([storedAs('0', '7')]));
    await documents.fetchDownloadFileList('5001');
    expect(documents.free().map((row) => row.hasFile())).toEqual([false]);
    await documents.fetchDownloadFileList('5001');
    documents.pushDoc();
    const [stored, added] = documents.free();
    expect([stored!.description.value, stored!.fileName()]).toEqual(['7.pdf', '7.pdf']);

    documents.choose(added!, file());
    // This family ignores an empty choice, so the file chosen just before still waits and is sent
    // below.
    documents.choose(added!, undefined);
    server.uploadFile.mockReturnValue(of(null));
    expect(await documents.uploadFiles('5001')).toEqual({ sent: 1, failed: 1 });
    expect(server.getFileList.mock.calls[0]![0]).toMatchObject({ refEmpId: '52001', moduleId: 'android' });
    const sent = server.uploadFile.mock.calls[0]![1];
    // The added row stands second, hence position 1.
    expect(sent).toMatchObject({ fileRef1: '1', refEmpId: '2001' });
    expect(sent).not.toHaveProperty('moduleId');
  });

  it('get places that no other document ever had, once all are known', async () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    messages.confirm.mockResolvedValue(true);
    [1, 2, 3].forEach(() => documents.pushDoc());
    const places = () => documents.free().map((row) => documents.placeOf(row).replace('upload_2001_', ''));
    expect(places()).toEqual(['1', '2', '3']);
    // Nothing is stored in this row, so it goes without a question to the server. Its number 3
    // stays used up, and the next row gets 4.
    await documents.deleteDoc(documents.free()[2]!);
    documents.pushDoc();
    expect(places()).toEqual(['1', '2', '4']);
    documents.setFree([]);
    // A file whose row was never saved.
    server.getFileList.mockReturnValue(of([storedAs('upload_2001_12')]));
    await documents.fetchDownloadFileList('5001');
    documents.pushDoc();
    // Place 12 in the list raises the highest number seen from 4 to 12, so the new row gets 13.
    // Once that one is deleted the next gets 14.
    expect(places()).toEqual(['12', '13']);
    await documents.deleteDoc(documents.free()[1]!);
    documents.pushDoc();
    expect(places()).toEqual(['12', '14']);
  });

  it('other fixed documents drop every choice, but no stored file', async () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.setFixed([{ reference: '31' }]);
    documents.setFree([{ reference: 'upload_2001_1' }]);
    server.getFileList.mockReturnValue(of([storedAs('31'), storedAs('upload_2001_1')]));
    await documents.fetchDownloadFileList('5001');
    documents.choose(documents.free()[0]!, file());
    // Place 31 is no longer asked for, but its stored file is set aside and not lost. The added
    // row loses its new choice and shows its stored file again.
    documents.setFixed([{ reference: '33' }]);
    expect([...documents.fixed(), ...documents.free()].map((row) => row.fileName())).toEqual([
      undefined,
      'upload_2001_1.pdf',
    ]);
    // Asking for 31 again claims the file that was set aside, without another fetch.
    documents.setFixed([{ reference: '31' }]);
    expect(documents.fixed()[0]!.fileName()).toBe('31.pdf');
  });

  it('are deleted on the server only once the user agrees, and stay when that fails', async () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.setFixed([{ reference: '31' }]);
    documents.pushDoc();
    server.getFileList.mockReturnValue(of([storedAs('31'), storedAs('upload_2001_1')]));
    await documents.fetchDownloadFileList('5001');
    const [fixed] = documents.fixed();
    // The row pushed before the fetch has no place yet, so the stored file gets a row of its own
    // below it. `free` is the blank row, and the stored one is what remains after its deletion.
    const [free] = documents.free();

    // `confirm` has no answer yet, which counts as a refusal.
    await documents.deleteDoc(fixed!);
    expect(server.deleteFile).not.toHaveBeenCalled();
    messages.confirm.mockResolvedValue(true);
    // A null reply means that the deletion failed, so the row must keep its file.
    server.deleteFile.mockReturnValueOnce(of(null));
    await documents.deleteDoc(fixed!);
    expect(fixed!.hasFile()).toBe(true);

    await documents.deleteDoc(fixed!);
    await documents.deleteDoc(free!);
    expect([documents.fixed()[0]!.hasFile(), documents.free().length, documents.free()[0] === free]).toEqual([
      false,
      1,
      false,
    ]);
    // The server's message is empty, so the text for the language `eng` is shown.
    expect(messages.showSuccess).toHaveBeenLastCalledWith('INFO_DELETED_STATUSTXT', 'File deleted successfully');
  });

  it.each<[family: string, settings: DocumentSettings]>([
    ['found by their rows', LEAVE_DOCUMENTS],
    ['that make their rows', MAKING],
  ])('%s are not stored without their whole handle', async (_, settings) => {
    const documents = documentsOf(settings);
    if (settings === LEAVE_DOCUMENTS) documents.setFixed([{ reference: '31', isRequired: true }]);
    // One file lacks its content id and the other its document id; either gap is enough to make a
    // handle useless.
    server.getFileList.mockReturnValue(of([{ ...storedAs('31', '7'), contentId: '' }, storedAs('upload_2001_1', '')]));
    await documents.fetchDownloadFileList('5001');
    // Only the first family has a mandatory row here, and the unusable file doesn't satisfy it.
    expect(documents.isInvalid()).toBe(settings === LEAVE_DOCUMENTS);
    const rows = [...documents.fixed(), ...documents.free()];
    expect(rows.map((row) => [row.hasFile(), row.isDownloadable()])).toEqual(rows.map(() => [false, false]));
    // Rows without a usable file go without a question or a request. When the last one goes, a new
    // blank row takes its place.
    for (const row of documents.free()) await documents.deleteDoc(row);
    expect([messages.confirm, server.deleteFile].flatMap(({ mock }) => mock.calls)).toEqual([]);
    expect(documents.free().every((row) => !rows.includes(row))).toBe(true);
  });

  it('hold the applicant back while the list of them is missing, but nobody who decides', async () => {
    let isEditable = true;
    const documents = documentsOf(LEAVE_DOCUMENTS, { isEditable: () => isEditable });
    documents.setFixed([{ reference: '31', isRequired: true }]);
    server.getFileList.mockReturnValueOnce(of(null)).mockReturnValueOnce(of([storedAs('31')]));
    await documents.fetchDownloadFileList('5001');
    const state = () => [documents.hasStoreFailed(), documents.isInvalid()];
    expect(state()).toEqual([true, true]);
    await documents.retryStored();
    expect(state()).toEqual([false, false]);

    // A plain variable doesn't notify the computed `isOpen`. The retry changes the store's signal,
    // and that makes it read this value again.
    isEditable = false;
    server.getFileList.mockReturnValueOnce(of(null));
    await documents.retryStored();
    expect(state()).toEqual([true, false]);
  });

  it.each<[family: string, settings: DocumentSettings]>([
    ['found by their rows', LEAVE_DOCUMENTS],
    ['that make their rows', { ...MAKING, fileRef1: 'reference' }],
  ])('%s keep a row each, whatever was entered before they were known', async (_, settings) => {
    const documents = documentsOf(settings);
    if (settings === LEAVE_DOCUMENTS) documents.setFree([{ reference: 'upload_2001_1' }]);
    else documents.pushDoc();
    documents.choose(documents.free()[0]!, file('new.pdf'));
    const place = 'upload_2001_1';
    // Two files share one place that a waiting row may hold too. Each must get its own row, since
    // only documents that the application asks for treat a place as single.
    server.getFileList.mockReturnValue(of([storedAs(place, '9'), storedAs(place, '7')]));
    await documents.fetchDownloadFileList('5001');
    expect(
      documents
        .free()
        .map((row) => row.fileName())
        .sort(),
    ).toEqual(['7.pdf', '9.pdf', 'new.pdf']);

    server.uploadFile.mockReturnValue(of({ docId: '10', contentId: 'c10' }));
    expect(await documents.uploadFiles('5001')).toEqual({ sent: 1, failed: 0 });
    // The stored files use number 1, so the new file gets 2. It replaced nothing, hence no
    // deletion.
    expect(server.uploadFile.mock.calls[0]![1].fileRef1).toBe('upload_2001_2');
    expect(server.deleteFile).not.toHaveBeenCalled();
  });

  it('stay when the server gives the id of a deleted one again', async () => {
    const documents = documentsOf(LEAVE_DOCUMENTS);
    documents.setFixed([{ reference: '31' }, { reference: '32' }]);
    server.getFileList.mockReturnValue(of([storedAs('31', '7')]));
    await documents.fetchDownloadFileList('5001');
    const [first, second] = documents.fixed();
    documents.choose(first!, file());
    server.uploadFile.mockReturnValueOnce(of({ docId: '8', contentId: 'c8' }));
    // It is deleted, but no answer says so.
    server.deleteFile.mockReturnValue(of(null));
    // Document 7 is replaced by 8, but both attempts to delete it go unanswered, so the first row
    // keeps it among those still to be deleted.
    await documents.uploadFiles('5001');

    documents.choose(second!, file());
    server.uploadFile.mockReturnValueOnce(of({ docId: '7', contentId: 'c7' }));
    // The second row now receives id 7. The first row has to forget it, or its next upload would
    // delete the second row's file.
    await documents.uploadFiles('5001');
    server.deleteFile.mockClear();
    documents.choose(first!, file());
    server.uploadFile.mockReturnValueOnce(of({ docId: '9', contentId: 'c9' }));
    await documents.uploadFiles('5001');
    // Document 8 appears twice because a deletion without a reply is tried once more; 7 is spared.
    expect(server.deleteFile.mock.calls.map(([{ docId }]) => docId)).toEqual(['8', '8']);
  });

  it('keep their descriptions, and those that are being typed', async () => {
    const documents = documentsOf(MAKING);
    documents.pushDoc();
    documents.free()[0]!.description.setValue('Hotel bill');
    server.getFileList.mockReturnValue(of([storedAs('0', '7')]));
    await documents.fetchDownloadFileList('5001');
    const [stored, typed] = documents.free();
    const state = () => [stored!.description.value, documents.isDescriptionLocked(stored!)];
    // The stored row takes its file name as description and is locked. The typed row holds no
    // file, yet its description alone keeps it in the list.
    expect([...state(), typed!.description.value]).toEqual(['7.pdf', true, 'Hotel bill']);

    // A waiting file unlocks the description, as it belongs to the new file. When the upload
    // fails, the choice is dropped and the stored description returns, locked again.
    documents.choose(stored!, file());
    stored!.description.setValue('Lorry bill');
    expect(state()).toEqual(['Lorry bill', false]);
    server.uploadFile.mockReturnValue(of(null));
    await documents.uploadFiles('5001');
    expect(state()).toEqual(['7.pdf', true]);
  });
});
