import { Provider } from '@angular/core';
import { DialogsService } from '../dialogs.service';

/** Shows nothing, and lets everything go on. */
export function provideTestDialogs(differences: Partial<Record<keyof DialogsService, unknown>> = {}): Provider {
  // The differences are spread last, so a test's own members replace these.
  const useValue = {
    busy: () => false,
    showLoader: vi.fn(),
    hideLoader: vi.fn(),
    showToast: vi.fn(),
    clearToast: vi.fn(),
    alert: async () => undefined,
    confirm: async () => true,
    infoalert: async () => true,
    ...differences,
  };
  return { provide: DialogsService, useValue };
}
