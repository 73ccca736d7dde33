/*
 * Answers both portals with the one configuration in the state, read on each request, so that
 * changes to it show at once.
 */
import { Endpoint, success } from '../endpoint';
import { portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';

export function configurationEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  portal([RECEIPT], '/api/json/pvx.config', {}, ({ state }) => success(state.portals.configuration));
  portal([VENDOR], '/api/json/yelt.config', {}, ({ state }) => success(state.portals.configuration));
}
