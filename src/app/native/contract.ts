/**
 * What the app and the phone around it have to say to each other. Whoever builds the shell for Android or iOS goes by this
 * file; the README tells which settings a build needs.
 *
 * The shell shows the app in a web view and adds the script "native-bridge.js" beside its "index.html", which loads it
 * first. The script defines `window.nativeBridge`, for the app's page only: no other page or frame may reach it.
 *
 * The web view
 * - loads the app from a web origin of its own, not from "file:", and answers with "index.html" where an address names no
 *   file, as in "/landing";
 * - keeps local storage between starts;
 * - lets "<input type=file>" choose among the phone's files;
 * - shows pages of the department's servers in frames, whose own links may open the phone's browser;
 * - need open no windows for the app itself, nor follow its links to elsewhere: it calls `Browser.open`.
 */
declare global {
  interface Window {
    nativeBridge?: NativeBridge;
  }
}

export interface NativeBridge {
  /** Stands there before the app starts. */
  readonly device: DeviceRecord;

  /**
   * Begins one of the `NativeOperations`, of whose name `service` and `action` are the two halves. All that crosses the
   * bridge is JSON: where an answer is `void` or `null`, null and nothing are the same.
   *
   * Calls are begun in the order in which they are made, and may end in any other. Each ends once, and in the end always,
   * by `success` or by `error`. The app shows the reason to its user, so it is a text for all but `Http.send`.
   */
  exec(
    service: string,
    action: string,
    args: readonly unknown[],
    success: (answer?: unknown) => void,
    error: (reason: string | NativeRequestFailure) => void,
  ): void;
}

export interface DeviceRecord {
  platform: 'Android' | 'iOS';
  /** The system's, such as "14" or "17.2". */
  version: string;
  /**
   * The phone's own, the same at each start: the servers know the phone by `serial` on Android, by `uuid` on iOS. Where
   * Android hides the serial, as from 10 on, it is another text that this phone alone has and keeps. Never "unknown": the
   * servers would take all such phones for one, and let the second in without a code.
   */
  uuid: string;
  serial: string;
  manufacturer: string;
  model: string;
}

/** Events of the phone. Each arrives as a custom event on the window, its value in `detail`. */
export interface NativeEvents {
  /** The back key or gesture was used. The app alone knows where back is: the web view goes nowhere by itself. */
  backButton: undefined;
  keyboardWillShow: undefined;
  /** A notification was tapped, maybe one of an earlier run. One whose tap starts the app waits for `App.listen`. */
  notificationTap: LocalNotification;
  /** The network has come or gone. Only for web views that don't tell the page by themselves. */
  online: undefined;
  offline: undefined;
}

/** Milliseconds since 1970. */
export type Instant = number;

/** Bytes, in one line. */
export type Base64 = string;

/** Where a file lies, as a URL that `Files.open` takes: "file:", "content:" or whatever suits the phone. */
export type FileAddress = string;

/** Everything that the app asks of the phone: the name of each operation, its arguments and its answer. */
export interface NativeOperations {
  /** The page listens to events from now on. Called once by each page. */
  'App.listen': () => void;
  /** Ends the app, on an iPhone, too: there is nothing left to show. */
  'App.exit': () => void;
  /** `address` leads to the app's page: "market:" on Android, the web page of the store on iOS. */
  'App.openStore': (address: string) => void;
  'App.promptForRating': (prompt: RatingPrompt) => void;

  /** The SHA-512 of the text in UTF-8, as 128 hexadecimal digits in lower case. */
  'CSecurity.getHashedValue': (text: string, bits: 512) => string;
  /** Best within two seconds: the first request goes out then. */
  'CSecurity.getDeviceInfo': () => DeviceInfo;
  /** Android only. Answers the text of the next message that comes after the call; one call, one message. */
  'CSecurity.startSMSReceiver': () => string;
  /** What was waited for needs no answer any more. */
  'CSecurity.stopSMSReceiver': () => void;

  /**
   * Answers with what the server replied, whatever its status, and follows redirections. It fails where no reply came; a
   * client that takes statuses from 400 on for failures may fail then, too, with the same status and body.
   */
  'Http.send': (request: NativeRequest) => NativeReply;
  'Network.getConnectionType': () => 'none' | 'wifi' | 'cellular' | 'unknown';

  /** Opens the SQLite database of that name, at first an empty one. What it holds outlives the app's runs. */
  'Sql.open': (database: string) => void;
  /** Runs the statements in one transaction, all or none, and answers the rows of each. */
  'Sql.transaction': (database: string, statements: SqlStatement[]) => SqlRow[][];

  /**
   * A box with two buttons. Answers the position of the one pressed, the first being 1, or 0 when it was closed in another
   * way, which a `locked` one can't be. Boxes lie over all else, the spinner included.
   */
  'Dialogs.confirm': (title: string, message: string, buttons: [string, string], locked: boolean) => 0 | 1 | 2;
  /** Answers once it is closed, in whatever way. */
  'Dialogs.alert': (title: string, message: string, button: string) => void;
  /** A text in the middle of the screen that goes by itself. */
  'Toast.show': (message: string, milliseconds: number) => void;
  /**
   * Covers the app until it is hidden; nothing else takes it away. There is one: showing it again changes its text, and one
   * `hide` ends it. It may outlive a page, so each page begins by hiding it.
   */
  'Spinner.show': (title: string | null, text: string) => void;
  'Spinner.hide': () => void;
  /** Its buttons alone close it: the one answers with the moment chosen, "Clear" with null. */
  'DatePicker.show': (picker: DatePicker) => Instant | null;

  /** On Android, slides the old screen away while the app draws the next. */
  'Page.slide': (slide: PageSlide) => void;
  'Keyboard.hide': () => void;
  /** Leaves the web view only the room above the keyboard, until that goes. */
  'Keyboard.shrinkView': () => void;

  /**
   * Folders lie in the storage that the app's user can reach: the app's external files on Android, the documents that are
   * kept in step with the cloud on iOS. A folder that is there already may count as made or as a failure.
   */
  'Files.createFolder': (folder: string) => void;
  /** Takes the place of a file of that name. */
  'Files.write': (folder: string, name: string, content: Base64) => FileAddress;
  'Files.find': (folder: string, name: string) => FileAddress | null;
  /** With all that is in it. */
  'Files.removeFolder': (folder: string) => void;
  /** Shows a file in whichever app of the phone can, and fails where none can. */
  'Files.open': (address: FileAddress, mimeType: string) => void;
  /**
   * Android only. Saves among the user's downloads. Where the system wants a permission for that, it asks for it. Other apps
   * open the file by its type, and a name without an ending gets one that suits. Of some files the app knows no type.
   */
  'MediaStore.save': (name: string, content: Base64, mimeType: string | null) => FileAddress;
  /** Android only. The permission to read and write shared storage; true where the system knows none, as from 13 on. */
  'Permissions.requestStorage': () => boolean;

  /** iOS only. False lets the web view choose files. */
  'DocumentPicker.isAvailable': () => boolean;
  /** Answers the path of the chosen document, at its end the name as its owner reads it; fails when none is chosen. */
  'DocumentPicker.open': (kinds: readonly DocumentKind[]) => string;
  /**
   * Reads a chosen document, by the path just as `DocumentPicker.open` gave it: "data:", its type, ";base64," and the
   * content. The type is the file's own: the servers take "application/pdf", "image/jpeg", "image/png", "application/xml".
   */
  'Files.readAsDataUrl': (path: string) => string;

  /**
   * Shows a notification, in place of the one with its id if there is any, and while the app is in front, too. Where the
   * system wants a permission for that, the phone asks for it. The call fails where notifications are refused. One that is
   * shown stays when the app ends.
   */
  'Notifications.show': (notification: LocalNotification) => void;

  /**
   * Opens an address outside the app, and fails where nothing opens.
   *
   * "outside": in the phone's browser, or in what else it has for "tel:" and "mailto:".
   *
   * "over app": in a window over the app, which goes on below. It is a web view, since it also gets "data:text/html" pages
   * whose script sends a form. Its pages may choose files, too. It has no address bar, and nothing of the cookies and the
   * cache of the last one. There is one such window; the back key closes it, a button of its own, and `Browser.close`.
   */
  'Browser.open': (address: string, where: 'outside' | 'over app') => void;
  'Browser.close': () => void;
}

export interface DeviceInfo {
  /** The version of the shell, such as "1.3.6": the servers send away those that are too old. */
  appVersion: string;
  /** Empty where the system doesn't tell. */
  mac: string;
  ip: string;
}

export interface NativeRequest {
  method: 'GET' | 'POST';
  url: string;
  /** For this request only, and all that it needs: "Origin" and "Referer" go out as they stand here, too. */
  headers: Record<string, string>;
  /**
   * A text goes out as it is, in UTF-8: a header may hold its digest. Parts make a form ("multipart/form-data"), whose
   * "Content-Type" the phone writes, as it alone knows the boundary.
   */
  body?: string | FormPart[];
  /** Milliseconds until the phone gives up: the app itself waits for ever. Without it, so does the phone. */
  timeout?: number;
}

export type FormPart = { name: string; text: string } | { name: string; file: FormFile };

export interface FormFile {
  /** In UTF-8, as it stands here. */
  name: string;
  type: string;
  content: Base64;
}

export interface NativeReply {
  status: number;
  /** Names in any case, values in UTF-8. */
  headers: Record<string, string>;
  body: Base64;
}

export interface NativeRequestFailure {
  /** 0 without a reply. */
  status: number;
  /** The time-out of the request has passed. */
  timedOut?: boolean;
  body?: Base64;
}

export interface SqlStatement {
  sql: string;
  /** For each "?". */
  values?: SqlValue[];
}

export type SqlValue = string | number | null;
export type SqlRow = Record<string, SqlValue>;

export interface DatePicker {
  mode: 'date' | 'time';
  /** Where it starts. */
  date: Instant;
  minDate?: Instant;
  maxDate?: Instant;
  /** Android only. */
  theme?: 'deviceDefaultDark';
  /** Of the button that empties the field. */
  cancelText: 'Clear';
}

export interface PageSlide {
  direction: 'left' | 'right';
  /** Milliseconds of the slide, and before it. */
  duration: number;
  delay: number;
  /** How many times slower than the next screen the old one moves. */
  slowdownFactor: number;
}

export type DocumentKind = 'public.image' | 'public.content' | 'public.data';

export interface LocalNotification {
  /** Often an `Instant`: 32 bits don't hold it. */
  id: number;
  title: string;
  text: string;
  icon: string;
  /** Comes back with a tap. */
  data?: { filePath: FileAddress; type: string };
}

/** The phone counts the uses of the app, and prompts only when it is due. */
export interface RatingPrompt {
  appName: string;
  usesUntilPrompt: number;
  promptForNewVersion: boolean;
  /** Where the system has a prompt of its own. */
  inAppReview: boolean;
  /** Each an address: the one that `App.openStore` gets on that system. */
  iosStoreId: string;
  androidStoreId: string;
  feedbackAddress: string;
  /** "%@" stands for the app's name. */
  texts: Record<'title' | 'message' | 'cancel' | 'later' | 'rate' | 'yes' | 'no' | 'question' | 'feedback', string>;
  /** The button that is pressed at once when the rating dialog is about to show. */
  buttonOnShow: number;
}
