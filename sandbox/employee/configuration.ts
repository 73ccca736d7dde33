/*
 * Serves the configuration at two addresses: the splash screen gets settings, security questions
 * and announcements, the other address gets the notices. Both first check the form of the caller's
 * last load time.
 */
import { Endpoint, success } from '../endpoint';
import { demand, employeeEndpoint } from './employee-endpoint';

interface LastLoad {
  lastLoadTm: string;
  lastLoadDttm: string;
}

export function configurationEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  employee<LastLoad>('/mobile/app/ws/lov/r/p/appSplash', { ending: 'tail' }, ({ req, state }) => {
    checkLastLoad(req);
    const { values, securityQuestions, announcements } = state.configuration;
    // The record becomes a list of pairs, such as { key: 'otpTimeout', val: '120' }.
    const config = Object.entries(values).map(([key, val]) => ({ key, val }));
    return success({ config, securityQuestions, announcements });
  });

  employee<LastLoad>('/pavexappsvc/svc/rest/config/fetchConfig.html', { ending: 'bare' }, ({ req, state }) => {
    checkLastLoad(req);
    return success({ pavex: { notices: state.configuration.notices } });
  });
}

function checkLastLoad(req: LastLoad): void {
  demand(/^\d+$/.test(req.lastLoadTm), `lastLoadTm ${req.lastLoadTm}`);
  // The expected form is that of "2026/01/31 08:05:00".
  demand(/^\d{4}\/\d\d\/\d\d \d\d:\d\d:\d\d$/.test(req.lastLoadDttm), `lastLoadDttm ${req.lastLoadDttm}`);
}
