import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { FakeBridge } from '../../native/testing/fake-bridge';
import { SmsRetreiverService } from './sms-retreiver.service';

describe('SmsRetreiverService', () => {
  function phoneThatReceives(message: string, platform: 'Android' | 'iOS' = 'Android') {
    const phone = new FakeBridge(platform, { 'CSecurity.startSMSReceiver': () => message });
    TestBed.configureTestingModule({ providers: [phone.provider] });
    return { phone, reader: TestBed.inject(SmsRetreiverService) };
  }

  it.each<['retrieveOtp' | 'retrieveMpin', message: string, code: string]>([
    ['retrieveOtp', 'Use OTP-123456 to link your ID', '123456'],
    ['retrieveOtp', 'OTP-1234OTP-567890', '1234'],
    ['retrieveMpin', 'Your MPIN-987654', '9876'],
  ])('%s finds the code in "%s"', async (read, message, code) => {
    expect(await firstValueFrom(phoneThatReceives(message).reader[read]())).toBe(code);
  });

  it.each(['Your code is OTP-', 'otp-123456', ''])('finds none in "%s"', async (message) => {
    const read = firstValueFrom(phoneThatReceives(message).reader.retrieveOtp());
    await expect(read).rejects.toBe('Error when parsing the message');
  });

  it('reads on Android only', async () => {
    const { phone, reader } = phoneThatReceives('OTP-123456', 'iOS');
    await expect(firstValueFrom(reader.retrieveOtp())).rejects.toBe('SMS Retriever not compatible for this platform');
    reader.stopRetriever();
    expect(phone.calls).toEqual([]);
  });
});
