import {
  mdiAccountEditOutline,
  mdiAccountMultipleOutline,
  mdiCardAccountPhoneOutline,
  mdiCogOutline,
  mdiInboxOutline,
  mdiInformationOutline,
  mdiShieldCheckOutline,
} from '@mdi/js';
import { URLMapping } from '../../../core/navigation/url-mapping';

export interface DrawerPage {
  label: string;
  icon: string;
  path: string;
  /** Employees have these; pensioners and the public don't. */
  employeeOnly?: boolean;
  /** Shown where the header has its bell, and with the same count. */
  inbox?: boolean;
}

/** The drawer's fixed pages, each of which opens above the home screen. */
export const DRAWER_PAGES: readonly DrawerPage[] = [
  {
    label: 'NOTIFICATION_TITLE',
    icon: mdiInboxOutline,
    path: URLMapping.NOTIFICATION,
    employeeOnly: true,
    inbox: true,
  },
  { label: 'USER', icon: mdiAccountMultipleOutline, path: URLMapping.PROFILE, employeeOnly: true },
  { label: 'ABOUT_US_TITLE', icon: mdiInformationOutline, path: URLMapping.ABOUT },
  { label: 'POLICY_TITLE', icon: mdiShieldCheckOutline, path: URLMapping.POLICY },
  { label: 'CONTACT_US_TITLE', icon: mdiCardAccountPhoneOutline, path: URLMapping.CONTACT },
  {
    label: 'UPDATEPROFILE_TITLE',
    icon: mdiAccountEditOutline,
    path: URLMapping.UPDATE_PROFILE,
    employeeOnly: true,
  },
  { label: 'SETTINGS_TITLE', icon: mdiCogOutline, path: URLMapping.SETTINGS },
];
