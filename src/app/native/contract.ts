/** The device-information record that the phone supplies before the app starts. */
export interface DeviceRecord {
  platform: string;
  version: string;
  uuid: string;
  /** Stable and never empty on Android: it is part of every request address. */
  serial: string;
  manufacturer: string;
  model: string;
}

export interface DeviceInfo {
  appVersion: string;
  mac: string;
  ip: string;
}

export interface FormPart {
  name: string;
  /** Text, or the content of a file as base64. */
  value: string;
  file?: { name: string; type: string };
}

export interface NativeRequest {
  method: 'GET' | 'POST';
  url: string;
  /** JSON text, or the parts of a multipart form. */
  body?: string | FormPart[];
  /** Milliseconds; none leaves the request without a limit. */
  timeout?: number;
}

export interface NativeReply {
  status: number;
  headers: Record<string, string>;
  /** The body's bytes as base64. */
  body: string;
}

/** What a failed request rejects with; `body` as in a reply, when the server sent one. */
export interface NativeRequestFailure {
  status: number;
  timedOut?: boolean;
  error?: string;
  body?: string;
}

export interface SqlStatement {
  sql: string;
  values?: (string | number | null)[];
}

export type SqlRow = Record<string, string | number | null>;

export interface LocalNotification {
  id: number;
  title: string;
  text: string;
  icon: string;
  data?: { filePath?: string; type?: string };
}

export interface PageSlide {
  direction: 'left' | 'right';
  duration: number;
  slowdownFactor: number;
  delay: number;
}

export interface RatingPrompt {
  appName: string;
  usesUntilPrompt: number;
  promptForNewVersion: boolean;
  inAppReview: boolean;
  iosStoreId: string;
  androidStoreId: string;
  feedbackAddress: string;
  texts: Record<'title' | 'message' | 'cancel' | 'later' | 'rate' | 'yes' | 'no' | 'question' | 'feedback', string>;
  /** The button that is pressed at once when the rating dialog is about to show. */
  buttonOnShow: number;
}

export interface DatePicker {
  mode: 'date' | 'time';
  date: Date;
  /** Android takes its limits in milliseconds. */
  minDate?: Date | number;
  maxDate?: Date | number;
  /** Android only. */
  theme?: 'deviceDefaultDark';
  cancelText: 'Clear';
}

export type DocumentKind = 'public.image' | 'public.content' | 'public.data';

/** Everything the app asks of the phone: the service and action of each call, its arguments and its answer. */
export interface NativeOperations {
  'CSecurity.getHashedValue': (text: string, bits: 512) => string;
  'CSecurity.getDeviceInfo': () => DeviceInfo | string;
  'CSecurity.startSMSReceiver': () => string;
  'CSecurity.stopSMSReceiver': () => void;

  /** Replaces the set of headers. It stays for later requests, so each sets its own just before it is sent. */
  'Http.setHeaders': (headers: Record<string, string>) => void;
  'Http.send': (request: NativeRequest) => NativeReply;

  /** Answers the position of the button pressed, the first being 1; 0 when dismissed. */
  'Dialogs.confirm': (title: string, message: string, buttons: [string, string]) => number;
  'Dialogs.alert': (title: string, message: string, button: string) => void;
  'Toast.show': (message: string, duration: '10000', position: 'center') => void;
  'Spinner.show': (title: string | null, text: string) => void;
  'Spinner.hide': () => void;

  'Sql.open': (database: string, options: { location: 'default'; androidSystemProvider: boolean }) => void;
  /** Runs the statements in one transaction and answers the rows of each. */
  'Sql.transaction': (database: string, statements: SqlStatement[]) => SqlRow[][];

  'Files.getRoot': () => string;
  'Files.createFolder': (root: string, name: string) => string;
  'Files.write': (folder: string, name: string, base64: string) => string;
  'Files.exists': (path: string) => boolean;
  'Files.removeFolder': (folder: string) => void;
  'Files.open': (address: string, mimeType: string) => void;
  'MediaStore.save': (name: string, base64: string) => string;
  'Permissions.requestStorage': () => boolean;

  /** Reads a file of the phone, named by its "file:" address, as a "data:" address. */
  'Files.readAsDataUrl': (address: string) => string;

  /** Answers with nothing, or fails, when the user clears the field. */
  'DatePicker.show': (picker: DatePicker) => Date | undefined;
  'DocumentPicker.isAvailable': () => boolean;
  /** Answers the local path of the picked document. */
  'DocumentPicker.open': (kinds: readonly DocumentKind[]) => string;

  'Notifications.post': (notification: LocalNotification) => void;
  'Notifications.update': (notification: LocalNotification) => void;

  'Page.slide': (slide: PageSlide) => void;
  'Keyboard.hide': () => void;
  'Keyboard.shrinkView': () => void;

  /**
   * Opens a web address: in the phone's own browser for "_system", else in a window over the app, of which there is one.
   * The options are the window's, as "name=yes" and "name=no" with commas between them.
   */
  'Browser.open': (address: string, target: '_system' | '_blank' | '_self', options: string) => void;
  /** Closes the window over the app, if there is one. */
  'Browser.close': () => void;

  'App.exit': () => void;
  'App.openStore': (address: string) => void;
  'App.promptForRating': (prompt: RatingPrompt) => void;
  'Network.getConnectionType': () => string;
}

/** Events of the phone; each arrives as a custom event on the window, its value in `detail`. */
export interface NativeEvents {
  backButton: undefined;
  keyboardWillShow: undefined;
  notificationTap: LocalNotification;
}

/** The bridge script's one primitive; the shell around the web view defines it before the app starts. */
export interface NativeBridge {
  readonly device: DeviceRecord;
  exec(
    service: string,
    action: string,
    args: readonly unknown[],
    success: (answer?: unknown) => void,
    error: (reason?: unknown) => void,
  ): void;
}

declare global {
  interface Window {
    nativeBridge?: NativeBridge;
  }
}
