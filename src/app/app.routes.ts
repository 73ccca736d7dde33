import { Route } from '@angular/router';
import { employeeRoutes, fallbackRoute } from './employee.routes';
import { receiptRoutes, vendorRoutes } from './receipt.routes';

export const routes: Route[] = [...employeeRoutes, ...receiptRoutes, ...vendorRoutes, fallbackRoute];
