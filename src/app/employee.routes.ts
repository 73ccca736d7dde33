import { Route } from '@angular/router';
import { authGuard, languageGuard } from './employee/start/auth.guard';
import { SplashComponent } from './employee/start/splash/splash.component';
import { RouteHeaderData } from './core/navigation/route-header-data';

type Screen = NonNullable<Route['loadComponent']>;

const back = { arrow_back: true };

/** Its code is fetched as the last thing before the screen is created, after which the history counts it as open. */
function screen(path: string, title: string, shown: Partial<RouteHeaderData>, loadComponent: Screen): Route {
  const data = { title, header: true, ...shown } satisfies RouteHeaderData;
  return { path, loadComponent, resolve: { code: loadComponent }, data };
}

const language: Screen = () =>
  import('./employee/start/language/language.component').then((file) => file.LanguageComponent);

const landing: Screen = () => import('./employee/landing/landing.component').then((file) => file.LandingComponent);

export const employeeRoutes: Route[] = [
  { path: '', pathMatch: 'full', redirectTo: 'splash' },
  {
    path: 'splash',
    component: SplashComponent,
    data: { title: '', header: false } satisfies RouteHeaderData,
  },
  { ...screen('language', 'APP_TITLE', {}, language), canActivate: [authGuard] },
  screen('reports', '', back, () =>
    import('./employee/reports/reports.component').then((file) => file.ReportsComponent),
  ),
  { ...screen('landing', 'APP_TITLE', {}, landing), canActivate: [languageGuard] },
  screen('login', 'LOGIN_KAVO_BTN', back, () =>
    import('./employee/sign-in/login/login.component').then((file) => file.LoginComponent),
  ),
  screen('reset-mpin', 'RESET_MPIN_FORM', back, () =>
    import('./employee/sign-in/reset-mpin/reset-mpin.component').then((file) => file.ResetMpinComponent),
  ),
  screen('userregister', 'USER_REGISTERTITLE', back, () =>
    import('./employee/sign-in/userregister/userregister.component').then((file) => file.UserregisterComponent),
  ),
  screen('otp', 'OTP_TITLE', back, () =>
    import('./employee/sign-in/otp/otp.component').then((file) => file.OtpComponent),
  ),
  screen('pensioner', 'PENSIONER_TITLE', back, () =>
    import('./employee/sign-in/mobile-number/pensioner.component').then((file) => file.PensionerComponent),
  ),
  screen('guest', 'GUEST_TITLE', back, () =>
    import('./employee/sign-in/mobile-number/guest.component').then((file) => file.GuestComponent),
  ),
  screen('dashboard', 'HOME_TITLE', { menu: true, bell: true }, () =>
    import('./employee/home/dashboard.component').then((file) => file.DashboardComponent),
  ),
  screen('ulvo', 'ULVO_TITLE', {}, () =>
    import('./employee/accounts/ulvo/ulvo.component').then((file) => file.UlvoComponent),
  ),
  screen('settings', 'SETTINGS_TITLE', back, () =>
    import('./employee/accounts/settings/settings.component').then((file) => file.SettingsComponent),
  ),
  screen('profile', 'USER', back, () =>
    import('./employee/accounts/profile/profile.component').then((file) => file.ProfileComponent),
  ),
  screen('terms', 'TERMS_TITLE', { menu: true }, () =>
    import('./employee/information/terms/terms.component').then((file) => file.TermsComponent),
  ),
  screen('notification', 'NOTIFICATION_TITLE', back, () =>
    import('./employee/inbox/notification.component').then((file) => file.NotificationComponent),
  ),
  screen('about-us', 'ABOUT_US_TITLE', back, () =>
    import('./employee/information/about-us/about-us.component').then((file) => file.AboutUsComponent),
  ),
  screen('contact-us', 'CONTACT_US_TITLE', back, () =>
    import('./employee/information/contact-us/contact-us.component').then((file) => file.ContactUsComponent),
  ),
  screen('policy', 'POLICY_TITLE', back, () =>
    import('./employee/information/policy/policy.component').then((file) => file.PolicyComponent),
  ),
  screen('faq', 'FAQ_TITLE', back, () =>
    import('./employee/information/faq/faq.component').then((file) => file.FaqComponent),
  ),
  screen('update-profile', 'UPDATEPROFILE_TITLE', back, () =>
    import('./employee/accounts/update-profile/update-profile.component').then((file) => file.UpdateProfileComponent),
  ),
  screen('leave', '', back, () => import('./employee/leave/leave.component').then((file) => file.LeaveComponent)),
  screen('module-features', '', back, () =>
    import('./employee/menu/module-features/module-features.component').then((file) => file.ModuleFeaturesComponent),
  ),
  screen('loan', '', back, () => import('./employee/loan/loan.component').then((file) => file.LoanComponent)),
  screen('station-leave', '', back, () =>
    import('./employee/station-leave/station-leave.component').then((file) => file.StationLeaveComponent),
  ),
  screen('joining-report', '', back, () =>
    import('./employee/joining-report/joining-report.component').then((file) => file.JoiningReportComponent),
  ),
  screen('travel-concession', '', back, () =>
    import('./employee/travel/concession/travel-concession.component').then((file) => file.TravelConcessionComponent),
  ),
  screen('tour', '', back, () => import('./employee/travel/tour/tour.component').then((file) => file.TourComponent)),
  screen('transfer-ta', '', back, () =>
    import('./employee/travel/transfer/transfer.component').then((file) => file.TransferTaComponent),
  ),
];

/** An address that no route takes asks for the language, without a header. */
export const fallbackRoute: Route = { path: '**', loadComponent: language };
