/** How a family of applications keeps its documents: what their server expects, and how the rows behave. */
export interface DocumentSettings {
  /** The kind of application, as uploads and lists name it. */
  reqType: string;
  /** The same, as deletions name it. */
  deletedAs: string;
  /** The request that names the phone's platform. */
  moduleIdWith: 'upload' | 'list';
  /** Whose document an upload is: by internal id or by employee number. Lists always go by internal id. */
  uploadedFor: 'empId' | 'empNo';
  /** What tells an uploaded document's place: the row's own reference, or its position. */
  fileRef1: 'reference' | 'position';
  /** The stored list finds the files of rows that are there, or makes the rows. */
  storedList: 'matches' | 'makes';
  /** A stored document without a description goes by its file name. */
  describedByFileName?: true;
  /** A failed upload takes the file away, but its description stays required. */
  keepsDescriptionRequired?: true;
  /** Once the chooser was touched, a row without a file shows what files must be like. */
  warnsWithoutFile?: true;
  /** A chooser left without a file takes the row's earlier choice away, or changes nothing. */
  emptyChoice: 'empties' | 'ignored';
  /** The last row can't be deleted. */
  keepsLastRow?: true;
  /** Whoever may only read is told that there are no documents. */
  saysWhenEmpty?: true;
  /** Asks for the storage permission before a download. */
  asksPermission?: true;
  /** Requests go on when the screen is left. */
  outliveScreen?: true;
}

/** The application whose documents they are, as it stands when a request goes out. */
export interface DocumentOwner {
  empId: () => string;
  empNo: () => string;
  /** The sub-kind of the application; without one, requests don't name it. */
  reqSubType1: () => string | undefined;
  /** The user fills the application in; otherwise he decides on it. */
  isEditable: () => boolean;
  /** An empty list of stored documents leaves an empty row to fill in. */
  startsWithRow?: () => boolean;
}
