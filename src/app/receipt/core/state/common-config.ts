import { record, rows, text, textsOf } from '../../../core/request/answer';

/** The servers' settings for the receipt and vendor portals. */
export interface P2CommonConfig {
  /** Only the first record counts. */
  config?: P2ServerSettings[];
  announcements?: { category: string; notification: string }[];
  otpIdList?: { otp: string; temp_pswd: string }[];
  paymentGateways?: { key: string; val: string }[];
}

export interface P2ServerSettings {
  latest_version?: string;
  /** Milliseconds. */
  session_check_interval?: string;
  /** Pieces of addresses, separated by commas. */
  ignore_session_for_routes?: string;
  /** In the unit of the assets' generation time. */
  refresh_cache_if_older_than?: string;
  pay_direct_to_bank?: string;
  logging_flag?: string;
  /** Base64 of the pattern that sanitized inputs remove. */
  sanitizationregex?: string;
  /** The server's public RSA key, without the lines around it. */
  r_k_1?: string;
  quibon_flag?: string;
  quibon_url?: string;
  base_domain?: string;
  gateway_flag?: string;
  sdmc_flag?: string;
  payment_max_amt?: string;
}

export interface ListItem {
  header: string;
  content: string;
}

/** An entry that can't be read is left out: the portal opens without it. */
export function commonConfigFrom(data: unknown): P2CommonConfig {
  const { config, announcements, otpIdList, paymentGateways } = record(data);
  return {
    config: rows(config).map((settings) =>
      Object.fromEntries(Object.entries(settings).map(([name, value]) => [name, text(value)])),
    ),
    announcements: rows(announcements)
      .map((raw) => textsOf(raw, 'category', 'notification'))
      .filter(({ notification }) => notification),
    otpIdList: rows(otpIdList).map((raw) => textsOf(raw, 'otp', 'temp_pswd')),
    paymentGateways: rows(paymentGateways).map((raw) => textsOf(raw, 'key', 'val')),
  };
}
