/*
 * Describes the information pages as data: for each address a title, the kind of display, and the
 * requests that fill it. `InformationComponent` builds the record once from the environment, looks
 * up the page by its address, and relies on `kind` to know which other members exist. The small
 * helpers below spare the similar pages their repetition. A page of a known kind can thus be added
 * by an entry alone, as far as the router leads its address there.
 */
import { Settings } from '../../core/settings/settings';
import { ContentRequest } from './content';

/** A text of the server's rows, by their order, or one that stands between them. */
export type TextBlock = 'plain' | 'strong' | { between: string };

/**
 * `field` has to match the member's name in the server's rows, as `ContentTableComponent` looks
 * the cell up by it; `heading` is only for display.
 */
export interface TableColumn {
  field: string;
  heading: string;
}

/**
 * `InformationComponent` copies `request` at every press. The new object counts as a change even
 * with equal members, and so the servers are asked again.
 */
export interface TextSection {
  label: string;
  request: ContentRequest;
}

/**
 * `kind` tells the variants apart: `sections`, for instance, can be read only after a check for
 * 'texts'.
 */
type Content =
  | { kind: 'documents'; request: ContentRequest }
  | { kind: 'questions'; lists: readonly { heading: string; request: ContentRequest }[] }
  /** One section is shown at a time. */
  | { kind: 'texts'; sections: readonly TextSection[]; blocks: readonly TextBlock[] }
  | { kind: 'table'; request: ContentRequest; columns: readonly TableColumn[] };

export type InformationPage = Content & {
  title: string;
  /** Of the folder `p2-images`. */
  picture?: string;
};

/** The servers expect one member without a name where there is nothing to say. */
const NOTHING = { '': '' };

/**
 * The parameter's name `entry_key` is also the member's name in the body, so renaming it would
 * change the request. `as const` keeps `operation` an exact name; as a plain string it wouldn't
 * fit `ContentRequest`.
 */
const about = (label: string, entry_key: string) => ({
  label,
  request: { operation: 'getAboutUs', body: { entry_key } } as const,
});

/**
 * The order of the members becomes the order of the columns. This holds for names like these; keys
 * that look like whole numbers, such as '1', would be moved to the front.
 */
const columns = (headings: Readonly<Record<string, string>>): TableColumn[] =>
  Object.entries(headings).map(([field, heading]) => ({ field, heading }));

/**
 * These lists differ in title and category only. As in `about`, the parameter's name
 * `entry_sub_category` goes to the servers as it stands.
 */
const banks = (title: string, entry_sub_category: string): InformationPage => ({
  kind: 'table',
  title,
  request: { operation: 'getTableBanks', body: { entry_sub_category } },
  columns: columns({ entry_value: 'Name of the Bank' }),
});

/** The pages by their addresses. */
export function informationPages({
  officersUnit,
  officersPhonePrefix,
}: Pick<Settings, 'officersUnit' | 'officersPhonePrefix'>): Readonly<Record<string, InformationPage>> {
  // A key is the route's segments joined by "/", with no slash in front: the segments "p2-tables"
  // and "table5" find 'p2-tables/table5'. The two settings serve 'p2-tables/table1' alone; a phone
  // prefix of 123 would give the heading "Extn. (123)".
  return {
    'p2-static/circular': {
      kind: 'documents',
      title: 'Circulars & Notifications',
      picture: 'circular',
      request: { operation: 'getCircularPavex', body: { file_category: 'CN' } },
    },
    'p2-static/guideline': {
      kind: 'documents',
      title: 'Guidelines & User Manuals',
      picture: 'guideline',
      request: { operation: 'getCircularPavex', body: { file_category: 'GL' } },
    },
    'p2-faq': {
      kind: 'questions',
      title: 'FAQ (Frequently Asked Questions)',
      picture: 'faq',
      lists: [
        { heading: 'FAQ on PAVEX', request: { operation: 'getFaqPavex', body: NOTHING } },
        { heading: 'FAQ on SBI ePay - Payment Gateway', request: { operation: 'getFaqSbi', body: NOTHING } },
      ],
    },
    'p2-helpDesk': {
      kind: 'texts',
      title: 'Helpdesk',
      picture: 'helpdesk',
      sections: [{ label: 'Helpdesk', request: { operation: 'getHelpDesk', body: NOTHING } }],
      blocks: ['plain', 'strong', 'plain', 'plain', 'strong', { between: 'OR' }, 'strong', 'plain', 'plain'],
    },
    'p2-aboutUs': {
      kind: 'texts',
      title: 'About Us',
      picture: 'about-us',
      sections: [
        about('Overview', 'about-us-overview'),
        about('History', 'about-us-history'),
        about('Features', 'about-us-feature'),
        about('Payment Mode & Charges', 'about-us-pay-mode-and-charges'),
        about('Charges', 'about-us-charges'),
        about('Help Desk', 'about-us-help-desk'),
      ],
      blocks: ['plain'],
    },
    'p2-tables/table1': {
      kind: 'table',
      title: `Contact number and mail address of all Officers under ${officersUnit}`,
      request: { operation: 'getTableEgovOfficer', body: NOTHING },
      columns: columns({
        name_of_officer: 'Name',
        designation: 'Designation',
        contact_no: `Extn. (${officersPhonePrefix})`,
        email: 'E-Mail (Gov Mail.)',
      }),
    },
    'p2-tables/table2': {
      kind: 'table',
      title: 'Module wise mail address',
      request: { operation: 'getTableEgovModuleMail', body: NOTHING },
      columns: columns({
        cnt_module: 'Module',
        email: 'Mail address',
        name_of_officer: 'Officer-in-charge',
        operating_modules: 'Users to Send Mail',
      }),
    },
    'p2-tables/table3': {
      kind: 'table',
      title: 'List of Govt Department Nodal Officers',
      request: { operation: 'getTableNodalGovt', body: NOTHING },
      columns: columns({
        deptname: 'Department Name',
        officername: 'Nodal Officer Name',
        designation: 'Designation',
        contactno: 'Contact No.',
        email: 'E Mail',
      }),
    },
    'p2-tables/table4': {
      kind: 'table',
      title: 'Nodal Officers of Authorized Banks',
      request: { operation: 'getTableNodalBank', body: NOTHING },
      columns: columns({
        bankname: 'Bank Name',
        officername: 'Name of Nodal Officer',
        contactno: 'Contact No.',
        mailid: 'Mail Id',
      }),
    },
    'p2-tables/table5': banks('List of Authorized bank - Net Banking', 'NetBanking'),
    'p2-tables/table6': banks('List of Authorized bank - Over the Counter Payment', 'OTCBanking'),
    'p2-tables/table7': banks('List of Authorized bank - Debit Card', 'DebitCardBanking'),
    'p2-tables/table8': banks('SBI ePay - Net Banking List', 'EpayNetBanking'),
    'p2-tables/table9': banks('SBI ePay - Corporate Bank List', 'EpayCorpBanking'),
    'p2-tables/table10': banks('SBI ePay - Debit Card', 'EpayDebitCard'),
    'p2-tables/table11': banks('SBI ePay - Credit Card', 'EpayCreditCard'),
  };
}
