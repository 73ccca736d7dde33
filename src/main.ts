import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { RootComponent } from './app/core/root/root.component';
import { routes } from './app/core/routes';
import { readSettings, SETTINGS } from './app/core/settings/settings';

async function start(): Promise<void> {
  const settings = await readSettings();
  await bootstrapApplication(RootComponent, {
    providers: [{ provide: SETTINGS, useValue: settings }, provideRouter(routes)],
  });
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
