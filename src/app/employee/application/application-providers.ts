import { OpenedApplication } from '../menu/application-hand-over.service';
import { ApplicationEmployee } from './application-employee.service';
import { ApplicationPdfService } from './application-pdf.service';
import { ApplicationSession } from './application-session';
import { RowChooser } from './row-choice/row-chooser.service';

/** What each application screen provides for itself, so that it begins and ends with the visit. */
export const APPLICATION_PROVIDERS = [
  OpenedApplication,
  ApplicationSession,
  ApplicationEmployee,
  ApplicationPdfService,
  RowChooser,
];
