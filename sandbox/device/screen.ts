const STYLE = `
  :host { all: initial; font: 16px system-ui, sans-serif; color: #111; }
  .cover { position: fixed; inset: 0; z-index: 3; display: grid; place-items: center; background: #0006; }
  .spinner { z-index: 2; }
  .box { width: min(300px, 90vw); padding: 16px; border-radius: 4px; background: #fff; white-space: pre-line; }
  .box h2 { margin: 0 0 8px; font-size: 18px; }
  .buttons { display: flex; justify-content: end; gap: 8px; margin-top: 16px; }
  button { min-width: 44px; min-height: 44px; }
  .toast { position: fixed; inset: 45% 24px auto; z-index: 3; padding: 12px; border-radius: 20px; background: #333; color: #fff; text-align: center; }
  .window { position: fixed; inset: 0; z-index: 0; display: grid; grid-template-rows: auto 1fr; background: #fff; }
  .window iframe { width: 100%; height: 100%; border: 0; }
  .back { position: fixed; z-index: 4; right: 0; bottom: 0; opacity: .5; }
`;

/** Between a finger's leaving and the click that follows, in milliseconds. */
const CLICK_DELAY = 50;

/** What the phone itself draws, above the app and apart from its styles. */
export class Screen {
  private readonly root: ShadowRoot;
  private spinner?: HTMLElement;
  private window?: HTMLElement;
  /** How the back key closes each box that is open; locked ones stay. */
  private readonly boxes: (() => void)[] = [];

  constructor(
    pressBack: () => void,
    private readonly closeWindow: () => void,
  ) {
    const host = document.createElement('simulated-phone');
    host.popover = 'manual';
    this.root = host.attachShadow({ mode: 'open' });
    const style = document.createElement('style');
    style.textContent = STYLE;
    const back = this.make('button', 'back', '◁');
    back.ariaLabel = 'Back key';
    back.addEventListener('click', (event) => {
      // The key is no part of the page: the app must not take it for a tap.
      event.stopPropagation();
      pressBack();
    });
    this.root.append(style, back);
    document.addEventListener('DOMContentLoaded', () => {
      document.body.append(host);
      host.showPopover();
    });
    // The app's dialogs lie over the page in the same way: the last one to come lies on top.
    addEventListener(
      'toggle',
      ({ target, newState }) => {
        if (target === host || newState === 'closed') return;
        host.hidePopover();
        host.showPopover();
      },
      true,
    );
    this.leaveTouchesToApp(host);
  }

  /** A touch belongs to the window it began in, whatever the phone draws over that before the finger has gone. */
  private leaveTouchesToApp(host: HTMLElement): void {
    let ending: ReturnType<typeof setTimeout>;
    const end = () => (ending = setTimeout(() => (host.style.pointerEvents = ''), CLICK_DELAY));
    addEventListener(
      'pointerdown',
      ({ target }) => {
        clearTimeout(ending);
        if (target !== host) host.style.pointerEvents = 'none';
      },
      true,
    );
    addEventListener('pointerup', end, true);
    addEventListener('pointercancel', end, true);
  }

  /** A browser over the app. In a frame, since browsers open written pages nowhere else. */
  showWindow(address: string): void {
    this.hideWindow();
    const close = this.make('button', '', '✕');
    close.ariaLabel = 'Close window';
    close.addEventListener('click', () => this.closeWindow());
    const frame = document.createElement('iframe');
    frame.title = 'Browser window';
    // A phone's browser knows nothing of the app's policy, which a written page in a frame would inherit.
    frame.src = address.replace(
      /^data:text\/html;base64,(.*)/,
      (_, page) => `/sandbox/page?written=${encodeURIComponent(page)}`,
    );
    this.window = this.make('div', 'window');
    this.window.append(close, frame);
    this.root.append(this.window);
  }

  hideWindow(): void {
    this.window?.remove();
    this.window = undefined;
  }

  /** What the back key does to the box on top. False when none is open. */
  pressBack(): boolean {
    const dismiss = this.boxes.at(-1);
    dismiss?.();
    return dismiss !== undefined;
  }

  /** Answers the position of the button pressed, from 1, or 0 when the back key closed it. */
  box(
    title: string,
    message: string,
    buttons: string[],
    { content, locked = false }: { content?: HTMLElement; locked?: boolean } = {},
  ): Promise<number> {
    const cover = this.make('div', 'cover');
    const box = this.make('div', 'box');
    box.role = 'alertdialog';
    box.ariaLabel = title;
    const row = this.make('div', 'buttons');
    box.append(this.make('h2', '', title), this.make('div', '', message), ...(content ? [content] : []), row);
    cover.append(box);
    this.root.append(cover);
    return new Promise((resolve) => {
      const close = (answer: number) => {
        cover.remove();
        this.boxes.splice(this.boxes.indexOf(dismiss), 1);
        resolve(answer);
      };
      const dismiss = () => {
        if (!locked) close(0);
      };
      this.boxes.push(dismiss);
      buttons.forEach((label, at) => {
        const button = this.make('button', '', label);
        button.addEventListener('click', () => close(at + 1));
        row.append(button);
      });
    });
  }

  toast(message: string, duration: number): void {
    const toast = this.make('div', 'toast', message);
    toast.role = 'status';
    this.root.append(toast);
    setTimeout(() => toast.remove(), duration);
  }

  showSpinner(title: string | null, text: string): void {
    this.hideSpinner();
    this.spinner = this.make('div', 'cover spinner');
    const box = this.make('div', 'box', [title, text].filter(Boolean).join('\n'));
    box.role = 'progressbar';
    this.spinner.append(box);
    this.root.append(this.spinner);
  }

  hideSpinner(): void {
    this.spinner?.remove();
    this.spinner = undefined;
  }

  private make(tag: string, className: string, text = ''): HTMLElement {
    const element = document.createElement(tag);
    element.className = className;
    element.textContent = text;
    return element;
  }
}
