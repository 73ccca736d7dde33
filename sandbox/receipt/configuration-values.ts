/*
 * Builds the configuration that a sandbox state starts with: settings, announcements, the ids of
 * one-time codes and the payment gateways. Most settings are text, even numeric ones such as
 * payment_max_amt.
 */
import { GATEWAYS } from './payments/modes';
import { serverKey } from './server-key';

export interface PortalConfiguration {
  config: Record<string, string | number>[];
  announcements: { category: string; notification: string }[];
  otpIdList: { otp: string; temp_pswd: string }[];
  paymentGateways: { key: string; val: string }[];
}

/**
 * Each call makes a new object, but paymentGateways is the shared GATEWAYS array itself, so
 * changing it in place would affect every configuration.
 */
export function seedConfiguration(): PortalConfiguration {
  return {
    config: [
      {
        latest_version: '0.19.0',
        session_check_interval: '5000',
        refresh_cache_if_older_than: 1700000000,
        ignore_session_for_routes: '',
        pay_direct_to_bank: 'N',
        gateway_flag: 'Y',
        sdmc_flag: 'Y',
        payment_max_amt: '100000',
        logging_flag: 'Y',
        r_k_1: serverKey(),
        sanitizationregex: '',
        quibon_flag: 'Y',
        quibon_url: '/sandbox/grievances',
      },
    ],
    announcements: [
      { category: 'General', notification: 'Payments are closed on Sunday from 1 to 3 in the morning.' },
      { category: 'চালান', notification: 'এখন চালান বাংলায় পাওয়া যায়।' },
    ],
    otpIdList: [{ otp: '260', temp_pswd: '250' }],
    paymentGateways: GATEWAYS,
  };
}
