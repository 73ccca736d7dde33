import { Injectable } from '@angular/core';
import { P2GenericFormService } from '../../receipt/forms/form-screen/p2-generic-form.service';

/** The state of one vendor form screen. What it asks for goes to the vendor servers. */
@Injectable()
export class YeltGenericFormService extends P2GenericFormService {}
