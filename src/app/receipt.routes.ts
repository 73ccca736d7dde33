/*
 * Lists the screens of the receipt portal for the router, each with a loader that imports its
 * component when it is needed. The helpers screen and described fill the data of a route: a label
 * for the breadcrumb, or the mark that the query names the screen. A screen without a label gets
 * empty data. The guard ownHome stands before "pavex" alone: where isYELT holds, it answers with a
 * URL tree, so the router goes to "/yelt-dashboard" instead; otherwise it answers true and the
 * home opens.
 */
import { inject } from '@angular/core';
import { CanActivateFn, Route, Router } from '@angular/router';
import { ConfigService } from './core/portals/config.service';
import { Loader, described, screen } from './portal-screen';

/**
 * Shared by five routes, among them "p2-faq" and "p2-static/:pageId", so the component has to tell
 * from its route what to show. Under the router's default reuse strategy, going from one of these
 * routes to another builds it anew, while a change of pageId within one route keeps the instance
 * and only changes the parameters.
 */
const information: Loader = () =>
  import('./receipt/information/information.component').then((file) => file.InformationComponent);

/** Vendors use forms and payments of the receipt portal, where the servers may name its home. Theirs is another. */
const ownHome: CanActivateFn = () =>
  !inject(ConfigService).isYELT() || inject(Router).createUrlTree(['/yelt-dashboard']);

/**
 * None of these routes has children, so one matches only if it uses up the whole path: "ui/upsert"
 * passes by "ui", though that stands first. Where an entry spreads a helper's result, keys after
 * it replace those of the helper. For "p2-payment/repay" this swaps the whole data object, as
 * screen sets only a label and described only isNamedByQuery, and this route needs both.
 * NextScreens compares whole paths and has none of these in its list, so that strategy doesn't
 * fetch them ahead, not even "p2-poc/landing".
 */
export const receiptRoutes: Route[] = [
  {
    ...screen('pavex', 'Home', () => import('./receipt/home/home.component').then((file) => file.P2HomeComponent)),
    canActivate: [ownHome],
  },
  screen('p2-poc/landing', undefined, () =>
    import('./receipt/integration/landing.component').then((file) => file.P2LandingComponent),
  ),
  screen('p2-register', 'Register', () =>
    import('./receipt/registration/p2-registration.component').then((file) => file.P2RegistrationComponent),
  ),
  screen('p2-dashboard', 'Dashboard', () =>
    import('./receipt/dashboard/p2-login-dashboard.component').then((file) => file.P2LoginDashboardComponent),
  ),
  screen('p2-aboutUs', 'About Us', information),
  screen('p2-forgotPassword', 'Forgot Password', () =>
    import('./receipt/recovery/p2-forgot-password.component').then((file) => file.P2ForgotPasswordComponent),
  ),
  screen('p2-helpDesk', 'Helpdesk', information),
  screen('p2-profile', 'Update Profile', () =>
    import('./receipt/profile/p2-profile-management.component').then((file) => file.P2ProfileManagementComponent),
  ),
  screen('p2-faq', 'FAQ', information),
  screen('p2-tables/:pageId', undefined, information),
  screen('p2-contact/:flag', 'Contact Us', () =>
    import('./receipt/information/contact/contact-page.component').then((file) => file.ContactPageComponent),
  ),
  screen('p2-static/:pageId', 'Circulars', information),
  described('ui', () =>
    import('./receipt/forms/form-screen/p2-generic-form.component').then((file) => file.P2GenericFormComponent),
  ),
  described('ui/upsert', () =>
    import('./receipt/forms/record/p2-generic-form-save.component').then((file) => file.P2GenericFormSaveComponent),
  ),
  screen('p2-payment', 'Make Payment', () =>
    import('./receipt/payments/wizard/p2-payment.component').then((file) => file.P2PaymentComponent),
  ),
  screen('p2-login', 'Login', () =>
    import('./receipt/sign-in/p2-login.component').then((file) => file.P2LoginComponent),
  ),
  screen('p2-admin-home', undefined, () =>
    import('./receipt/sign-in/p2-admin-login.component').then((file) => file.P2AdminLoginComponent),
  ),
  screen('p2-poc/integration', undefined, () =>
    import('./receipt/integration/integration-landing.component').then((file) => file.P2IntegrationLandingComponent),
  ),
  described('p2-payment/external', () =>
    import('./receipt/payments/external/p2-external-payment.component').then((file) => file.P2ExternalPaymentComponent),
  ),
  {
    ...screen('p2-payment/repay', undefined, () =>
      import('./receipt/payments/repay/p2-repay.component').then((file) => file.P2RepayComponent),
    ),
    data: { label: 'Repeat Past Payment', isNamedByQuery: true },
  },
  screen('ui/login', undefined, () =>
    import('./receipt/forms/login/p2-generic-login.component').then((file) => file.P2GenericLoginComponent),
  ),
  screen('p2-paymentresult', undefined, () =>
    import('./receipt/payments/result/p2-payment-result.component').then((file) => file.P2PaymentResultComponent),
  ),
  screen('p2-payment/stamp', 'Stamp Payment', () =>
    import('./receipt/payments/stamp/p2-stamp-payment.component').then((file) => file.P2StampPaymentComponent),
  ),
  screen('graph-dashboard', undefined, () =>
    import('./receipt/charts/graph-dashboard.component').then((file) => file.P2GraphDashboardComponent),
  ),
  screen('p2-recovery-head', 'Recovery Head', () =>
    import('./receipt/recovery-heads/p2-recovery-head.component').then((file) => file.P2RecoveryHeadComponent),
  ),
];
