/*
 * Opens the sign-on screen behind takeHandOver, which first clears the address of its query.
 */
import { Routes } from '@angular/router';
import { takeHandOver } from './hand-over';
import { YeltSsoComponent } from './yelt-sso.component';

const routes: Routes = [{ path: '', component: YeltSsoComponent, canActivate: [takeHandOver] }];

export default routes;
