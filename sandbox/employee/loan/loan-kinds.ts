/** What the department lends: categories, their types, and the subtypes that set the limits. */
export interface LoanKind {
  /**
   * Compared with the loanTypeAbbr of a saved loan. FA is the one category that goes with request
   * type LOANFEST.
   */
  category: string;
  categoryName: string;
  type: number;
  typeName: string;
  /**
   * A saved loan's subtype is searched only within its own category, so 42 is refused under FA.
   */
  subtypes: LoanSubtype[];
}

interface LoanSubtype {
  id: number;
  name: string;
  refundable: 'Y' | 'N';
  /**
   * The highest amount that can be applied for, the limit itself included: 10000 passes for
   * subtype 41, 10001 does not.
   */
  most: number;
  instalments: number;
}

/**
 * Type ids must stay unique, as loanDtls finds a kind by its type alone. Made-up loan records
 * refer to types 31 and 32 with subtypes 41 and 42.
 */
export const LOAN_KINDS: readonly LoanKind[] = [
  {
    category: 'FA',
    categoryName: 'Festival advance',
    type: 31,
    typeName: 'Autumn festival',
    subtypes: [{ id: 41, name: 'Refundable', refundable: 'Y', most: 10000, instalments: 10 }],
  },
  {
    category: 'PFNR',
    categoryName: 'Provident fund advance',
    type: 32,
    typeName: 'General Provident Fund',
    subtypes: [
      { id: 42, name: 'Temporary advance', refundable: 'Y', most: 200000, instalments: 36 },
      { id: 43, name: 'Part withdrawal', refundable: 'N', most: 500000, instalments: 1 },
    ],
  },
  {
    category: 'PFFW',
    categoryName: 'Final withdrawal from the provident fund',
    type: 33,
    typeName: 'Contributory Provident Fund',
    subtypes: [{ id: 44, name: 'In full', refundable: 'N', most: 900000, instalments: 1 }],
  },
];

/** Only special reasons have to be given in detail. */
export const PURPOSES: Record<string, readonly (readonly [id: number, name: string])[]> = {
  S: [
    [51, 'Higher education of a child'],
    [52, 'Medical treatment'],
    [53, 'Repair of the family home'],
  ],
  N: [],
};
