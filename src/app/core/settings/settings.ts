export type DeployMode = 'SIT' | 'UAT' | 'PROD';

/** What a deployer can change without a new build: the record of `settings.json`. */
export interface Settings {
  /** Origin of the department's servers; empty when they share the app's own. */
  siteAddress: string;
  /** Origin of the department's report server; empty when it is that of the others. */
  reportSite: string;
  debug: boolean;
  deployMode: DeployMode;
  p2deployMode: DeployMode;
  isMobileApp: boolean;
  isIos: boolean;
  iosAppVersion: string;
  nativeNetworkCall: boolean;
  selectHoaCheckboxCap: number;
  /** The app's name in the Android store; its addresses there follow from it. */
  packageId: string;
  /** The app's page in the iOS store: it opens in the store on an iPhone and as a web page elsewhere. */
  iosStorePage: string;
  feedbackAddress: string;
  helpDeskPhone: string;
  helpDeskEmail: string;
  /** Those of the receipt portal's contact page; the help desk's first, then its officers'. */
  contactEmails: string[];
  contactPhones: { shown: string; dialled: string }[];
  /** The government orders, by number and date, that the guidelines cite: on modified challans, and on refunds. */
  challanOrder: string;
  refundOrder: string;
  /** Whose officers the receipt portal lists, and what their extensions are dialled after. */
  officersUnit: string;
  officersPhonePrefix: string;
  /** A department's page to try the return from a payment with, and the enciphered text that it expects. */
  departmentTestPage: string;
  departmentTestData: string;
  /** Who holds the rights in the web site, and who made it. */
  siteOwner: string;
  siteFirm: string;
  siteFirmAddress: string;
  /** Origin that a phone's requests to the receipt and vendor servers name; empty for that of the servers. */
  productionSite: string;
  /** Where a development set-up publishes messages. */
  publishAddress: string;
  /** The pair whose counterparts the vendor servers hold: base64 bodies of a SubjectPublicKeyInfo and a PKCS #8 key. */
  rsaPublicKey: string;
  rsaPrivateKey: string;
}

export async function readSettings(): Promise<Settings> {
  const response = await fetch('settings.json');
  if (!response.ok) {
    throw new Error(`settings.json: HTTP status ${response.status}`);
  }
  return response.json();
}
