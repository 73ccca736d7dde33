import type {
  LocalNotification,
  NativeBridge,
  NativeEvents,
  NativeOperations,
  PageSlide,
} from '../../src/app/native/contract';
import { Databases } from './database';
import { HttpClient } from './http';
import { pickDate, pickDocument, readAsDataUrl } from './pickers';
import { Screen } from './screen';

declare const DEVICE_PLATFORM: 'android' | 'ios';

type Operations = {
  [K in keyof NativeOperations]: (
    ...args: Parameters<NativeOperations[K]>
  ) => ReturnType<NativeOperations[K]> | Promise<ReturnType<NativeOperations[K]>>;
};

/** What a person at the console and a test see of the phone, and do to it. */
export interface SimulatedPhone {
  /** Every call, in order, but for those that only draw. */
  calls: { operation: string; args: unknown[] }[];
  slides: PageSlide[];
  notifications: Map<number, LocalNotification>;
  /** Addresses of the files on the phone, with their content as base64. */
  files: Map<string, string>;
  openedFiles: { address: string; mimeType: string }[];
  openedStore?: string;
  /** Addresses that the phone's own browser was given. */
  browsedAddresses: string[];
  /** What the window over the app shows, while it is open. */
  browserWindow?: { address: string; options: string };
  exited: boolean;
  connection: string;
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
const http = new HttpClient();
/** Milliseconds that a text message is on its way. */
const DELIVERY_TIME = 1000;
/** How long before the app waits for it a message may have been sent: a slow one begins late. */
const HEAD_START = 30_000;
let messageReader: ((text: string) => void) | undefined;

const phone: SimulatedPhone = {
  calls: [],
  slides: [],
  notifications: new Map(),
  files: new Map(),
  openedFiles: [],
  browsedAddresses: [],
  exited: false,
  connection: 'wifi',
  // The window over the app takes the key for itself.
  pressBack: () => (phone.browserWindow ? closeWindow() : tell('backButton', undefined)),
  receiveMessage(text) {
    messageReader?.(text);
    messageReader = undefined;
  },
  tapNotification(id) {
    const notification = phone.notifications.get(id);
    if (notification) tell('notificationTap', notification);
  },
};
const screen = new Screen(phone.pressBack, closeWindow);

function closeWindow(): void {
  phone.browserWindow = undefined;
  screen.hideWindow();
}

function tell<K extends keyof NativeEvents>(name: K, detail: NativeEvents[K]): void {
  window.dispatchEvent(new CustomEvent(name, { detail }));
}

function store(address: string, base64: string): string {
  phone.files.set(address, base64);
  return address;
}

async function sha512(text: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-512', new TextEncoder().encode(text));
  return Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Takes the newest message that the servers have sent to the phone since then. */
async function fetchMessage(since: number): Promise<void> {
  const response = await fetch(`/sandbox/messages?since=${since}`);
  const messages = (await response.json()) as { text: string }[];
  const newest = messages.at(-1);
  if (newest) phone.receiveMessage(newest.text);
}

const operations: Operations = {
  'CSecurity.getHashedValue': sha512,
  'CSecurity.getDeviceInfo': () => JSON.stringify({ appVersion: '1.3.6', mac: '02:00:00:00:00:01', ip: '10.0.0.2' }),
  'CSecurity.startSMSReceiver': () => {
    setTimeout(fetchMessage, DELIVERY_TIME, Date.now() - HEAD_START);
    return new Promise((resolve) => (messageReader = resolve));
  },
  'CSecurity.stopSMSReceiver': () => (messageReader = undefined),
  'Http.setHeaders': (headers) => void (http.headers = headers),
  'Http.send': (request) => http.send(request),
  'Dialogs.confirm': (title, message, buttons) => screen.box(title, message, buttons),
  'Dialogs.alert': async (title, message, button) => void (await screen.box(title, message, [button])),
  'Toast.show': (message, duration) => screen.toast(message, Number(duration)),
  'Spinner.show': (title, text) => screen.showSpinner(title, text),
  'Spinner.hide': () => screen.hideSpinner(),
  'Sql.open': (name) => databases.openDatabase(name),
  'Sql.transaction': (name, statements) => databases.transaction(name, statements),
  'Files.getRoot': () => ROOT,
  'Files.createFolder': (root, name) => `${root}${name}/`,
  'Files.write': (folder, name, base64) => store(folder + name, base64),
  'Files.exists': (path) => phone.files.has(path),
  'Files.removeFolder': (folder) => {
    for (const address of phone.files.keys()) if (address.startsWith(folder)) phone.files.delete(address);
  },
  'Files.readAsDataUrl': (address) => readAsDataUrl(address),
  'DatePicker.show': (picker) => pickDate(screen, picker),
  'DocumentPicker.isAvailable': () => !isAndroid,
  'DocumentPicker.open': () => pickDocument(screen),
  'Files.open': (address, mimeType) => void phone.openedFiles.push({ address, mimeType }),
  'MediaStore.save': (name, base64) => store(`content://media/${name}`, base64),
  'Permissions.requestStorage': () => true,
  'Notifications.post': (notification) => void phone.notifications.set(notification.id, notification),
  'Notifications.update': (notification) => void phone.notifications.set(notification.id, notification),
  'Page.slide': (slide) => void phone.slides.push(slide),
  'Keyboard.hide': () => undefined,
  'Keyboard.shrinkView': () => undefined,
  'Browser.open': (address, target, options) => {
    if (target === '_system') phone.browsedAddresses.push(address);
    else {
      phone.browserWindow = { address, options };
      screen.showWindow(address);
    }
  },
  'Browser.close': closeWindow,
  'App.exit': () => void (phone.exited = true),
  'App.openStore': (address) => void (phone.openedStore = address),
  'App.promptForRating': () => undefined,
  'Network.getConnectionType': () => phone.connection,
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
    phone.calls.push({ operation, args: [...args] });
    const run = operations[operation as keyof Operations] as ((...values: unknown[]) => unknown) | undefined;
    if (!run) return error(`The phone has no ${operation}`);
    // At once and not in a later turn, as a phone takes its calls: headers are set before the request is sent.
    try {
      Promise.resolve(run(...args)).then(success, error);
    } catch (reason) {
      error(reason);
    }
  },
};

window.nativeBridge = bridge;
window.simulatedPhone = phone;
