import { Injectable, inject } from '@angular/core';
import { DeviceInfo, DeviceRecord } from '../../native/contract';
import { NativeService, platformOf } from '../../native/native.service';
import { ENVIRONMENT, defaultBuild } from '../environment/environment';
import { User } from '../employee-session/user';

/** The device's identity, as every employee request carries it. */
export type SourceBlock = Record<'srcId' | 'udid' | 'build' | 'os' | 'mac' | 'ip' | 'model', string>;

@Injectable({ providedIn: 'root' })
export class SourceDevice {
  private readonly environment = inject(ENVIRONMENT);
  private readonly native = inject(NativeService);
  private readonly user = inject(User);

  private srcId = this.native.isDevice ? '' : 'browser';
  private udId = this.native.isDevice ? '' : '12345';
  private os = '';
  private model = '';
  /** The servers refuse requests without one, and a phone may be slow to tell. */
  private build = this.native.isDevice ? (this.environment.isIos ? this.environment.iosAppVersion : defaultBuild) : '';
  private mac = '';
  private ip = '';

  parseJSONObject(device: DeviceRecord): void {
    this.srcId = platformOf(device);
    const platform = this.srcId.toLowerCase();
    this.udId = platform === 'ios' ? device.uuid : platform === 'android' ? device.serial : 'browser';
    this.os = `${this.srcId}|${device.version}`;
    this.model = `${device.manufacturer}|${device.model}`;
  }

  /** The phone answers with a record or with its JSON text. */
  takeDeviceInfo(answer: DeviceInfo | string): void {
    const info = typeof answer === 'string' ? (JSON.parse(answer) as DeviceInfo) : answer;
    if (!this.environment.isIos && info.appVersion) this.build = info.appVersion;
    this.mac = info.mac ?? '';
    this.ip = info.ip ?? '';
  }

  /** The platform as addresses and headers name it. */
  getSrcId(): string {
    this.srcId ||= 'iOS';
    return this.srcId.toLowerCase() === 'ios' ? this.srcId : this.srcId.toLowerCase();
  }

  getUdId = () => this.udId;
  getBuild = () => this.build;

  /** The last employee's number stands before the platform, whoever is signed in now. */
  getJSONObject(): SourceBlock {
    const mobile = this.user.getLoginDetails()?.user_mobile;
    return {
      srcId: mobile ? `${mobile}~${this.srcId}` : this.srcId,
      udid: this.udId,
      build: this.build,
      os: this.os,
      mac: this.mac,
      ip: this.ip,
      model: this.model + (this.environment.debug ? '_prod_test' : '_prod'),
    };
  }
}
