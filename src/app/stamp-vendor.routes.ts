import { Route } from '@angular/router';
import { Loader, described, screen } from './portal-screen';

const vendorPassword: Loader = () =>
  import('./stamp-vendor/set-password/yelt-set-pw.component').then((file) => file.YeltSetPwComponent);

export const vendorRoutes: Route[] = [
  described('yelt/ui', () =>
    import('./stamp-vendor/forms/yelt-generic-form.component').then((file) => file.YeltGenericFormComponent),
  ),
  described('yelt/ui/upsert', () =>
    import('./stamp-vendor/forms/record/yelt-generic-form-save.component').then(
      (file) => file.YeltGenericFormSaveComponent,
    ),
  ),
  screen('yelt/ui/login', undefined, () =>
    import('./stamp-vendor/forms/login/yelt-generic-login.component').then((file) => file.YeltGenericLoginComponent),
  ),
  screen('yelt-login', undefined, () =>
    import('./stamp-vendor/sign-in/yelt-login.component').then((file) => file.YeltLoginComponent),
  ),
  described('yelt-login/set-vendor-pw', vendorPassword),
  described('set-vendor-pw', vendorPassword),
  screen('yelt-dashboard', undefined, () =>
    import('./stamp-vendor/dashboard/yelt-dashboard.component').then((file) => file.YeltDashboardComponent),
  ),
  screen('yelt-registration', undefined, () =>
    import('./stamp-vendor/registration/yelt-registration.component').then((file) => file.YeltRegistrationComponent),
  ),
  { path: 'yelt-sso', loadChildren: () => import('./stamp-vendor/single-sign-on/yelt-sso.routes') },
];
