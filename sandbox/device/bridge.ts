/** Filled in by the server that sends this script. */
declare const DEVICE_PLATFORM: 'android' | 'ios';

/** The simulated phone, for the page that it is loaded into. */
const device = { platform: DEVICE_PLATFORM };

Object.assign(window, { simulatedDevice: device });
