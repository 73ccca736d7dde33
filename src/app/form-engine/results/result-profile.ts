/** In what the results of searches and of the employee portal's reports differ. */
export interface ResultProfile {
  /** Cells may be encoded, and column names have texts of their own. */
  readsCells: boolean;
  /** Tables show some of their columns; the rest stands in a dialog. */
  limitsColumns: boolean;
  /** Amounts stand to the right. */
  alignsAmounts: boolean;
  drawsCards: boolean;
  /** Lists have a title, and buttons for their actions. */
  listTitle: boolean;
  listActions: boolean;
  /** The rows of a responsive table have the captions of a list where they become lines. */
  captionsLines: boolean;
  /** Of tables without a title of their own. */
  tableTitle: string;
  /** The caption above the names of a list. The one above its values is "DETAILS". */
  listCaption: string;
}

export const SEARCH_RESULTS: ResultProfile = {
  readsCells: true,
  limitsColumns: true,
  alignsAmounts: true,
  drawsCards: true,
  listTitle: false,
  listActions: true,
  captionsLines: false,
  tableTitle: 'Search Results',
  listCaption: 'HEADER',
};

export const REPORT_RESULTS: ResultProfile = {
  readsCells: false,
  limitsColumns: false,
  alignsAmounts: false,
  drawsCards: false,
  listTitle: true,
  listActions: false,
  captionsLines: true,
  tableTitle: '',
  listCaption: 'PARTICULARS_HEADER',
};
