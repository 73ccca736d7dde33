/*
 * Answers the home page's calls for the carousel, a notification and the statistics with fixed
 * data, which depend on neither the request nor shared state.
 */
import { Endpoint, success } from '../endpoint';
import { portalEndpoint, RECEIPT, SITE } from './portal-endpoint';

/**
 * The picture travels inside the answer as a data URL. It must be encoded, as a bare # of a colour
 * would end the URL there. The text goes into the SVG as it stands, so it must hold no < or &.
 */
const slide = (color: string, text: string) => ({
  a_content:
    'data:image/svg+xml,' +
    encodeURIComponent(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1200 400"><rect width="1200" height="400" fill="${color}"/>` +
        `<text x="200" y="220" font-size="56" font-family="sans-serif" fill="#fff">${text}</text></svg>`,
    ),
});

export function homeEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  portal([RECEIPT, SITE], '/api/json/pvx.carousel', {}, () =>
    success({
      carouselContent: [],
      carouselImages: [slide('#00504f', 'Pay your taxes online'), slide('#34408a', 'Keep your GRN safe')],
    }),
  );
  portal([RECEIPT], '/api/json/pvx.homepage.carousel.notifications', {}, () =>
    success([{ notification: 'New heads of account have been added.' }]),
  );
  portal([RECEIPT], '/api/json/rt/p/gtw.pavex.statistics', {}, () =>
    success({
      totalPayments: 1204566,
      dailyPayments: 3120,
      totalRegistrations: 88123,
      dailyRegistrations: 41,
      totalAmtCollectedToday: 7654321,
    }),
  );
}
