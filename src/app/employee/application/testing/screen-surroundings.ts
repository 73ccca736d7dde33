/*
 * Builds the providers that let an application screen run in a unit test without its real
 * services, and offers a wait for the end of an action. The test hands in the server, the role and
 * the answers to dialogs and action sheet; its callbacks hear of toasts, alerts, leaving the
 * screen and saved files. Dialogs and sheet answer synchronously, so a short wait is enough before
 * a test looks at the result.
 */
import { Provider } from '@angular/core';
import { ComponentFixture } from '@angular/core/testing';
import { MatBottomSheet } from '@angular/material/bottom-sheet';
import { provideTranslateService } from '@ngx-translate/core';
import { NEVER, of } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { provideTestDialogs } from '../../../core/dialogs/testing/test-dialogs';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { provideTestEnvironment } from '../../../core/environment/testing/test-environment';
import { FileDirService } from '../../../core/files/file-dir.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { User } from '../../../core/employee-session/user';
import { NativeService } from '../../../native/native.service';
import { ActionSheetButton } from '../action-sheet/forms-action-sheet.component';

interface Surroundings {
  /**
   * Takes the place of the request service as it is, so its keys must be the names of the methods
   * that the screen calls.
   */
  server: Record<string, unknown>;
  /**
   * The role's abbreviation; 'ULVO' also makes the user an applicant.
   */
  role: string;
  /** The row chosen in each dialog. */
  choice: object;
  /** The position chosen in the action sheet. */
  act?: (buttons: readonly ActionSheetButton[]) => number;
  isDevice?: boolean;
  toast?: (text: string) => void;
  alert?: () => void;
  pop?: () => void;
  saveFile?: (file: object) => void;
  /**
   * Answers each call to the native service, whatever it asks for.
   */
  picked?: () => Promise<unknown>;
}

const nothing = () => undefined;

/** An action has ended, dialogs included: each is answered at once. */
export async function actionEnded(fixture: ComponentFixture<unknown>): Promise<void> {
  // A timer fires after the promise callbacks already queued, so the chains behind answered
  // dialogs have moved on before the fixture is asked whether it is stable.
  await new Promise((resolve) => setTimeout(resolve));
  await fixture.whenStable();
}

/** What a whole application screen stands among in a unit test: a server, and a user who confirms everything. */
export function screenSurroundings({
  server,
  role,
  choice,
  act,
  isDevice = false,
  ...calls
}: Surroundings): Provider[] {
  // A test names just the calls it watches; the others fall back to a function that does nothing.
  const { toast = nothing, alert = nothing, pop = nothing, saveFile = nothing, picked = nothing } = calls;
  // Created once per set of providers, so repeated reads of the current role give the same object.
  const currentRole = {
    getExtras: () => ({ getUserId: () => '72001', getEmpId: () => '52001', getEmpNo: () => '2001' }),
  };
  const sheet = (_component: unknown, { data }: { data: { buttonList: ActionSheetButton[] } }) => {
    // Chosen once, as the sheet opens, and not again for each subscriber. Without act, the sheet
    // closes with undefined, as if no entry had been pressed.
    const chosen = of(act?.(data.buttonList));
    return { afterDismissed: () => chosen, dismiss: nothing };
  };
  return [
    provideTranslateService(),
    { provide: Config, useValue: { getLang: () => 'eng' } },
    provideTestEnvironment(),
    { provide: ReqResControllerService, useValue: server },
    { provide: DialogOpener, useValue: { open: () => ({ afterClosed: () => of(choice) }) } },
    { provide: MatBottomSheet, useValue: { open: sheet } },
    provideTestDialogs({ showToast: toast, alert }),
    { provide: CustomRouteService, useValue: { getCurrentRouteUrl: () => '/application', pop } },
    {
      provide: FileDirService,
      useValue: { announceDownload: nothing, saveFile, maxFileSize: 9, validFileTypes: ['application/pdf'] },
    },
    {
      provide: User,
      useValue: {
        isApplicant: () => role === 'ULVO',
        getCurrentRole: () => currentRole,
        getCurrentRoleId: () => '21',
        getCurrentRoleAbbr: () => role,
      },
    },
    { provide: NativeService, useValue: { isDevice, call: picked, events: () => NEVER } },
  ];
}
