import { OpenedApplication } from '../menu/application-hand-over.service';
import { ApplicationPdfService } from './application-pdf.service';
import { ApplicationSession } from './application-session';

/** What each application screen provides for itself, so that it begins and ends with the visit. */
export const APPLICATION_PROVIDERS = [OpenedApplication, ApplicationSession, ApplicationPdfService];
