import { provideHttpClient, withFetch, withInterceptors } from '@angular/common/http';
import { ApplicationConfig, inject, provideAppInitializer } from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import {
  RouteReuseStrategy,
  provideRouter,
  withEnabledBlockingInitialNavigation,
  withInMemoryScrolling,
  withNavigationErrorHandler,
  withPreloading,
  withRouterConfig,
} from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { provideTranslateHttpLoader } from '@ngx-translate/http-loader';
import { ENVIRONMENT, environmentFrom } from './core/environment/environment';
import { ScreenFailure } from './core/navigation/screen-failure.service';
import { portalInterceptor } from './core/request/portal-interceptor';
import { NextScreens } from './next-screens';
import { ScreenReuse } from './screen-reuse';
import { routes } from './app.routes';
import { Settings } from './core/settings/settings';
import { takeStartAddress } from './start-address';

export function appConfig(settings: Settings): ApplicationConfig {
  return {
    providers: [
      // Taking styles away and bringing them back makes the browser look at the whole page again, in the midst of scrolling.
      { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
      { provide: ENVIRONMENT, useValue: environmentFrom(settings) },
      provideHttpClient(withFetch(), withInterceptors([portalInterceptor])),
      // Before the router, which takes its first address from what this leaves.
      provideAppInitializer(takeStartAddress),
      provideRouter(
        routes,
        withPreloading(NextScreens),
        withInMemoryScrolling({ scrollPositionRestoration: 'top' }),
        // The start picture stays until the first screen's code is there.
        withEnabledBlockingInitialNavigation(),
        withNavigationErrorHandler((failure) => void inject(ScreenFailure).handle(failure)),
        withRouterConfig({ resolveNavigationPromiseOnError: true }),
      ),
      { provide: RouteReuseStrategy, useExisting: ScreenReuse },
      provideTranslateService({
        langs: ['eng', 'ben'],
        // Until the stored language is known, and for what the phone shows of the English portals.
        lang: 'eng',
        loader: provideTranslateHttpLoader({ prefix: './assets/i18n/', suffix: '.json' }),
      }),
    ],
  };
}
