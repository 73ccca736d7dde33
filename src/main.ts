import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { readSettings } from './app/core/settings/settings';

// A tab that another one has opened got its session along, and needs no more of it.
window.opener = null;

async function start(): Promise<void> {
  await bootstrapApplication(AppComponent, appConfig(await readSettings()));
}

/** Nothing of the app exists yet that could offer a way on, so the page itself does. */
function offerRetry(): void {
  const retry = document.createElement('button');
  retry.textContent = 'RETRY';
  retry.addEventListener('click', () => location.reload());
  document.body.replaceChildren('Something Went Wrong ', retry);
}

start().catch((error: unknown) => {
  console.error(error);
  offerRetry();
});
