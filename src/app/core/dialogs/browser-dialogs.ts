import type { InAppDialogs } from './in-app-dialogs.service';

type Texts = Record<'title' | 'message', string>;

const shown = ({ title, message }: Texts) => `${title}\n\n${message}`;

/** The browser's own boxes, for when the code of the app's dialogs can't be fetched: what they say still counts. */
export const BROWSER_DIALOGS: Pick<InAppDialogs, keyof InAppDialogs> = {
  confirm: async (texts) => confirm(shown(texts)),
  alert: async (texts) => alert(shown(texts)),
  info: async ({ title, statusTxt, message }) => {
    alert(shown({ title, message: `${statusTxt}\n${message}` }));
    return true;
  },
  toast: (message) => alert(message),
  clearToast: () => undefined,
};
