import { Injectable, inject } from '@angular/core';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ResponseBody } from '../../core/employee-requests/envelope';
import { record, text } from '../../core/request/answer';
import { UserType } from '../../core/employee-session/user-type';
import { CustomRouteService } from '../../core/navigation/custom-route.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { URLMapping } from '../../core/navigation/url-mapping';

export const DEVICE_AUTH_REQUIRED = 'DEVICE_AUTH_REQUIRED';

/** What the OTP screen is told of the code that is on its way. */
export interface OtpHandOff {
  msg: string;
  userType: UserType;
  /** The employee whose phone is to be bound. */
  uId?: string;
  clientId?: string;
  expMilli?: string;
  status?: typeof DEVICE_AUTH_REQUIRED;
}

/** Asks for a code by a pensioner or a member of the public. */
export interface CodeRequest {
  mob: string;
  uId: '';
  typeId: UserType;
}

/** Asks for a code to sign up with; the registration repeats it. */
export interface SignUpRequest {
  mob: string;
  isTrmsAccptd: 'Y';
  typeId: typeof UserType.KAVO_USER;
  securityQ: string;
  securityA: string;
  key: string;
}

/** The fields of a hand-off that each new code replaces. */
export function codeSent({ msg, data }: ResponseBody): Required<Pick<OtpHandOff, 'msg' | 'clientId' | 'expMilli'>> {
  const { clientId, expMilli } = record(data);
  return { msg, clientId: text(clientId), expMilli: text(expMilli) };
}

/** The ways to the OTP screen. */
@Injectable({ providedIn: 'root' })
export class OtpHandOffService {
  private readonly dialogs = inject(DialogsService);
  private readonly routes = inject(CustomRouteService);
  private readonly sharedData = inject(SharedDataService);

  /** Above the screen that asked for the code, so that back leads there. */
  openAfter(request: CodeRequest | SignUpRequest, reply: ResponseBody): void {
    const respData: OtpHandOff = { ...codeSent(reply), userType: request.typeId };
    this.dialogs.showToast(respData.msg);
    this.sharedData.update({ data: request, respData });
    this.routes.push(URLMapping.OTP);
  }

  /** In place of the login screen. The server has sent the code by itself. */
  openToBindDevice(uId: string, msg: string): void {
    const respData: OtpHandOff = { msg, uId, userType: UserType.KAVO_USER, status: DEVICE_AUTH_REQUIRED };
    this.sharedData.update({ respData });
    this.routes.push(URLMapping.OTP, true);
  }
}
