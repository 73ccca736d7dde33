/*
 * Joins the employee, receipt and vendor screens into one list, which the router searches from the
 * top, taking the first match.
 */
import { Route } from '@angular/router';
import { ofPortal } from './core/navigation/screen-address';
import { employeeRoutes, fallbackRoute } from './employee.routes';
import { receiptRoutes } from './receipt.routes';
import { vendorRoutes } from './stamp-vendor.routes';

export const routes: Route[] = [
  ...employeeRoutes,
  ...ofPortal('receipt', receiptRoutes),
  ...ofPortal('vendor', vendorRoutes),
  fallbackRoute,
];
