/*
 * Checks which chosen files `view` shows in a browser window and which it hands to `saveFile`. A
 * window needs both a listed type and a page that isn't on a device; failing either, the file is
 * saved with `open` set.
 */
import { TestBed } from '@angular/core/testing';
import { NativeService } from '../../native/native.service';
import { FileDirService } from './file-dir.service';
import { FileViewer } from './file-viewer.service';

// HTML and SVG can carry scripts, and an empty type tells nothing, so these are saved even in a
// browser.
it.each([
  ['application/pdf', false, true],
  ['image/png', false, true],
  ['text/html', false, false],
  ['image/svg+xml', false, false],
  ['', false, false],
  // A phone's web view has no other window.
  ['application/pdf', true, false],
])('a file of type "%s", on a device: %s, is shown in a window: %s', async (type, isDevice, isShown) => {
  const saveFile = vi.fn();
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  URL.createObjectURL = () => 'blob:1';
  TestBed.configureTestingModule({
    providers: [
      { provide: NativeService, useValue: { isDevice } },
      { provide: FileDirService, useValue: { saveFile } },
    ],
  });
  const file = new File(['a'], 'a.x', { type });
  // Fixed bytes, 97 being the letter `a`, make the saved content predictable.
  file.arrayBuffer = async () => new Uint8Array([97]).buffer;
  await TestBed.inject(FileViewer).view(file);
  expect(open.mock.calls).toEqual(isShown ? [['blob:1', '_blank', 'noopener']] : []);
  expect(saveFile.mock.calls).toEqual(
    isShown ? [] : [[expect.objectContaining({ name: 'a.x', content: new Uint8Array([97]), open: true })]],
  );
  open.mockRestore();
});
