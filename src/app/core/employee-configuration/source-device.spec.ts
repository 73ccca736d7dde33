import { TestBed } from '@angular/core/testing';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { provideTestEnvironment } from '../environment/testing/test-environment';
import { User } from '../employee-session/user';
import { SourceDevice } from './source-device';

describe('SourceDevice', () => {
  it('is the same for every browser', () => {
    TestBed.configureTestingModule({ providers: [provideTestEnvironment()] });
    const device = TestBed.inject(SourceDevice);
    expect(device.getJSONObject()).toEqual({
      srcId: 'browser',
      udid: '12345',
      build: '',
      os: '',
      mac: '',
      ip: '',
      model: '_prod',
    });
    expect([device.getSrcId(), device.getUdId()]).toEqual(['browser', '12345']);
  });

  it.each<[platform: 'Android' | 'iOS' | '', named: string, sent: string, udid: string, build: string]>([
    ['Android', 'android', 'Android', 'device-serial', '2.0.1'],
    ['iOS', 'iOS', 'iOS', 'device-uuid', '1.4.1'],
    ['', 'iOS', 'iOS', 'device-uuid', '1.4.1'],
  ])('names a phone of platform "%s"', (platform, named, sent, udid, build) => {
    const phone = new FakeBridge(platform);
    TestBed.configureTestingModule({
      providers: [provideTestEnvironment({ debug: true, isIos: platform !== 'Android' }), phone.provider],
    });
    const device = TestBed.inject(SourceDevice);
    device.parseJSONObject(phone.device);
    device.takeDeviceInfo({ appVersion: '2.0.1', mac: 'm', ip: 'i' });
    expect([device.getSrcId(), device.getUdId(), device.getBuild()]).toEqual([named, udid, build]);
    expect(device.getJSONObject()).toMatchObject({ srcId: sent, os: `${sent}|14`, model: 'Maker|M1_prod_test' });
  });

  it('carries the last employee’s number, whoever is signed in', async () => {
    TestBed.configureTestingModule({ providers: [provideTestEnvironment()] });
    const user = TestBed.inject(User);
    await user.remembered;
    user.parseJSONObject({ extras: { profile: { name: 'A. Roy', mobileNo: '9000000001' } } }, '10');
    user.parseJSONObject({ extras: { profile: { name: 'Public', mobileNo: '9000000009' } } }, '30');
    const device = TestBed.inject(SourceDevice);
    await vi.waitFor(() => expect(device.getJSONObject().srcId).toBe('9000000001~browser'));
  });
});
