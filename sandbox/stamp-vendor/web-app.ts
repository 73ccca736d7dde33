import { sha512 } from '../digest';
import { Endpoint } from '../endpoint';
import { escaped, page } from '../receipt/payments/bank';
import { PortalSession } from '../receipt/people';
import { openSession } from '../receipt/sessions';
import { encryptForApp } from './web-app-keys';

const PAGE = '/yelt-ui/';
const ARRIVALS = `${PAGE}arrive`;

// Servers don't hear what follows the "#".
const WANTED = `<p id="wanted"></p><script>
  const [, id] = /^#\\/ui\\?id=([^&]+)/.exec(location.hash) ?? [];
  if (id) document.querySelector('#wanted').textContent = 'Register here: ' + id;
</script>`;

/** A plain page in place of the vendor web app, where vendors register and from which they come signed in. */
export function vendorWebApp(endpoint: Endpoint): void {
  endpoint(PAGE, ({ state: { portals }, reply }) => {
    const links = portals.vendors.flatMap(({ mobile, user }) =>
      user ? `<li><a href="${ARRIVALS}/${mobile}">${escaped(`${user.firstName} ${user.lastName}`)}</a></li>` : [],
    );
    reply.type('text/html; charset=utf-8');
    return page('Vendor Web App', `${WANTED}<p>Go on in the app as</p><ul>${links.join('')}</ul>`);
  });

  endpoint(ARRIVALS, ({ tail: [mobile], state: { portals }, reply }) => {
    const vendor = portals.vendors.find((one) => one.mobile === mobile);
    reply.redirect(vendor?.user ? arrivalOf(openSession(portals, vendor.user)) : PAGE);
    return reply;
  });
}

/** Where the web app sends a vendor who is signed in there. */
export function arrivalOf({ clientId, accessToken }: PortalSession): string {
  const query = { clientId: encryptForApp(clientId), accessToken: encryptForApp(sha512(accessToken)) };
  return `/yelt-sso?${new URLSearchParams(query)}`;
}
