/*
 * Plays the phone beneath the app: it answers the calls that come through window.nativeBridge and
 * shows what happened in window.simulatedPhone, where a test also acts as the person. exec finds
 * an operation by service and action, runs it on a copy of the arguments and answers through one
 * of two callbacks in a later turn. What the app didn't ask for, such as the back key or a tapped
 * notification, reaches it as an event on window. After a reload the spinner and the posted
 * notifications are restored, while the list of calls starts empty.
 */
import type {
  FileAddress,
  LocalNotification,
  NativeBridge,
  NativeEvents,
  NativeOperations,
  PageSlide,
} from '../../src/app/native/contract';
import { Databases } from './database';
import { send } from './http';
import { kept } from './kept';
import { pickDate, pickDocument, readAsDataUrl } from './pickers';
import { Screen } from './screen';
import { openNoWindows } from './web-view';

/**
 * Declared only: whatever loads this script has to supply the value, or the first comparison with
 * it throws.
 */
declare const DEVICE_PLATFORM: 'android' | 'ios';

/**
 * Demands a function for each operation of the contract, with the same arguments; its answer may
 * also come as a promise.
 */
type Operations = {
  [K in keyof NativeOperations]: (
    ...args: Parameters<NativeOperations[K]>
  ) => ReturnType<NativeOperations[K]> | Promise<ReturnType<NativeOperations[K]>>;
};

/** What a person at the console and a test see of the phone, and do to it. */
export interface SimulatedPhone {
  /** Every call, in order. */
  calls: { operation: string; args: unknown[] }[];
  slides: PageSlide[];
  notifications: Map<number, LocalNotification>;
  /** Addresses of the files on the phone, with their content as base64. */
  files: Map<FileAddress, string>;
  openedFiles: { address: FileAddress; mimeType: string }[];
  openedStore?: string;
  /** Addresses that the phone's own browser was given. */
  browsedAddresses: string[];
  /** The address in the window over the app, while it is open. */
  windowAddress?: string;
  /** The phone opens no address, neither outside the app nor over it. */
  opensNothing: boolean;
  /**
   * App.exit sets this and nothing else, so the page itself goes on running.
   */
  exited: boolean;
  /**
   * A change sends no event; the app sees it when it next asks for the connection type.
   */
  connection: 'none' | 'wifi';
  pressBack(): void;
  receiveMessage(text: string): void;
  tapNotification(id: number): void;
}

declare global {
  interface Window {
    simulatedPhone: SimulatedPhone;
  }
}

const isAndroid = DEVICE_PLATFORM === 'android';
const ROOT = isAndroid ? 'file:///storage/app/' : 'file:///synced/';
const databases = new Databases();
/** Both outlive the page. */
const shownSpinner = kept<[title: string | null, text: string]>('spinner');
const postedNotifications = kept<[number, LocalNotification][]>('notifications');
/** Milliseconds that a text message is on its way. */
const DELIVERY_TIME = 1000;
/**
 * Resolves the promise of the app's current wait for a text message. There is room for one: a new
 * wait displaces the older, whose promise then stays open, as it does when the receiver is
 * stopped.
 */
let messageReader: ((text: string) => void) | undefined;
const folders = new Set<string>();

const phone: SimulatedPhone = {
  calls: [],
  slides: [],
  notifications: new Map(postedNotifications.read()),
  files: new Map(),
  openedFiles: [],
  browsedAddresses: [],
  opensNothing: false,
  exited: false,
  connection: 'wifi',
  // What lies over the app takes the key for itself.
  pressBack() {
    if (screen.pressBack()) return;
    if (phone.windowAddress) closeWindow();
    else tell('backButton', undefined);
  },
  receiveMessage(text) {
    messageReader?.(text);
    // One wait takes one message; the next text goes nowhere until the app waits again.
    messageReader = undefined;
  },
  tapNotification(id) {
    const notification = phone.notifications.get(id);
    if (notification) tell('notificationTap', notification);
  },
};
/**
 * pressBack is handed over without its object, so it has to name phone and screen and can't use
 * this. It may mention screen before this line because it reads it only when the key is pressed.
 */
const screen = new Screen(phone.pressBack, closeWindow);

function closeWindow(): void {
  phone.windowAddress = undefined;
  screen.hideWindow();
}

function tell<K extends keyof NativeEvents>(name: K, detail: NativeEvents[K]): void {
  window.dispatchEvent(new CustomEvent(name, { detail }));
}

function addressOf(folder: string, name = ''): FileAddress {
  return ROOT + [folder, name].map(encodeURIComponent).join('/');
}

function store(address: FileAddress, base64: string): FileAddress {
  phone.files.set(address, base64);
  return address;
}

async function sha512(text: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-512', new TextEncoder().encode(text));
  // Without the padding a byte of 10 would give a instead of 0a, and the hash would fall short of
  // its 128 digits.
  return Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Messages that were sent before the app waited for them are lost. */
async function awaitMessage(): Promise<string> {
  // After a second the sandbox is asked once for messages sent since this moment, and the first is
  // delivered. If there is none, the promise stays open until receiveMessage is called from
  // outside.
  const since = Date.now();
  const message = new Promise<string>((resolve) => (messageReader = resolve));
  setTimeout(async () => {
    const response = await fetch(`/sandbox/messages?since=${since}`);
    const [first] = (await response.json()) as { text: string }[];
    if (first) phone.receiveMessage(first.text);
  }, DELIVERY_TIME);
  return message;
}

const operations: Operations = {
  'App.listen': () => undefined,
  'App.exit': () => void (phone.exited = true),
  'App.openStore': (address) => void (phone.openedStore = address),
  'App.promptForRating': () => undefined,
  'CSecurity.getHashedValue': sha512,
  'CSecurity.getDeviceInfo': () => ({ appVersion: '1.3.6', mac: '02:00:00:00:00:01', ip: '10.0.0.2' }),
  'CSecurity.startSMSReceiver': awaitMessage,
  'CSecurity.stopSMSReceiver': () => (messageReader = undefined),
  'Http.send': send,
  'Network.getConnectionType': () => phone.connection,
  'Sql.open': (name) => databases.openDatabase(name),
  'Sql.transaction': (name, statements) => databases.transaction(name, statements),
  'Dialogs.confirm': (title, message, buttons, locked) =>
    screen.box(title, message, buttons, { locked }) as Promise<0 | 1 | 2>,
  'Dialogs.alert': async (title, message, button) => void (await screen.box(title, message, [button])),
  'Toast.show': (message, milliseconds) => screen.toast(message, milliseconds),
  'Spinner.show': (title, text) => {
    shownSpinner.write([title, text]);
    screen.showSpinner(title, text);
  },
  'Spinner.hide': () => {
    shownSpinner.write(undefined);
    screen.hideSpinner();
  },
  'DatePicker.show': (picker) => pickDate(screen, picker),
  'Page.slide': (slide) => void phone.slides.push(slide),
  'Keyboard.hide': () => undefined,
  'Keyboard.shrinkView': () => undefined,
  'Files.createFolder': (folder) => {
    // Throws a bare string, which exec passes to the error callback as it stands; of an Error it
    // would pass the message.
    if (folders.has(folder)) throw 'The folder exists.';
    folders.add(folder);
  },
  'Files.write': (folder, name, content) => store(addressOf(folder, name), content),
  'Files.find': (folder, name) => (phone.files.has(addressOf(folder, name)) ? addressOf(folder, name) : null),
  'Files.removeFolder': (folder) => {
    folders.delete(folder);
    // The prefix ends in a slash, so removing Bills leaves the files of Bills2 alone. A Map allows
    // deleting while its keys are walked.
    for (const address of phone.files.keys()) if (address.startsWith(addressOf(folder))) phone.files.delete(address);
  },
  'Files.open': (address, mimeType) => void phone.openedFiles.push({ address, mimeType }),
  'MediaStore.save': (name, content) => store(`content://media/${encodeURIComponent(name)}`, content),
  'Permissions.requestStorage': () => true,
  'DocumentPicker.isAvailable': () => !isAndroid,
  'DocumentPicker.open': () => pickDocument(screen),
  'Files.readAsDataUrl': readAsDataUrl,
  'Notifications.show': (notification) => {
    phone.notifications.set(notification.id, notification);
    // Writes the whole list anew, so a notification that replaced another of the same id does so
    // after a reload, too.
    postedNotifications.write([...phone.notifications]);
  },
  'Browser.open': (address, where) => {
    if (phone.opensNothing) throw 'Nothing opens this address.';
    if (where === 'outside') phone.browsedAddresses.push(address);
    else {
      phone.windowAddress = address;
      screen.showWindow(address);
    }
  },
  'Browser.close': closeWindow,
};

const bridge: NativeBridge = {
  device: {
    platform: isAndroid ? 'Android' : 'iOS',
    version: isAndroid ? '14' : '17.2',
    uuid: 'simulated-phone',
    serial: 'simulated-phone',
    manufacturer: 'ZuKavo',
    model: 'Simulated',
  },
  exec(service, action, args, success, error) {
    const operation = `${service}.${action}`;
    // The copy keeps later changes to the app's objects out of the record and the operation. An
    // undefined argument arrives as null, so a parameter's default wouldn't apply.
    const given = asJson([...args]);
    phone.calls.push({ operation, args: given });
    const run = operations[operation as keyof Operations] as ((...values: unknown[]) => unknown) | undefined;
    // Running the operation inside the promise turns a throw into a rejection, so immediate and
    // late failures both reach the error callback, as does an unknown operation.
    void new Promise((resolve) => resolve(run ? run(...given) : Promise.reject(`The phone has no ${operation}.`))).then(
      (answer) => later(() => success(asJson(answer))),
      (reason) => later(() => error(reason instanceof Error ? reason.message : asJson(reason))),
    );
  },
};

function asJson<Value>(value: Value): Value {
  // undefined has no JSON text and parse would throw on it, so it becomes null; 0, false and an
  // empty string stay what they are.
  return JSON.parse(JSON.stringify(value ?? null)) as Value;
}

/** In the next turn of the event loop: a phone's answers come from another thread. */
function later(answer: () => void): void {
  // A message between ports arrives as a task of its own, after pending promise callbacks. Each
  // pair carries one answer and is then closed.
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => {
    port1.close();
    answer();
  };
  port2.postMessage(undefined);
}

const spinner = shownSpinner.read();
// A page that was reloaded under an open spinner shows it again, until the app calls Spinner.hide.
if (spinner) screen.showSpinner(...spinner);
openNoWindows();
window.nativeBridge = bridge;
window.simulatedPhone = phone;
