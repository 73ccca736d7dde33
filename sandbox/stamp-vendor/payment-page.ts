import { Endpoint } from '../endpoint';
import { escaped, page } from '../receipt/payments/bank';
import { paymentPageOf, statusOf } from './requisitions';

const PAGE = '/PAVEX/sandbox-stamps';

// Servers don't hear what follows the "#".
const WAY_ON = `<!doctype html><script>
  const [, query] = /^#\\/p2-payment\\/external(\\?.*)/.exec(location.hash) ?? [];
  location.replace(query ? '${PAGE}' + query : '/' + location.hash);
</script>`;

/**
 * The receipt portal's web app is this one; only for paying requisitions a plain page stands in. The app in a window over
 * the phone app would share its storage with it, as it doesn't on a real phone.
 */
export function paymentPage(endpoint: Endpoint): void {
  endpoint('/PAVEX/v2/', ({ reply }) => {
    reply.type('text/html; charset=utf-8');
    return WAY_ON;
  });

  endpoint<Record<string, string> | undefined>(PAGE, ({ query, body, state: { portals }, reply }) => {
    reply.type('text/html; charset=utf-8');
    const address = `/p2-payment/external?${new URLSearchParams(query)}`;
    const found = portals.requisitions.find((requisition) => paymentPageOf(requisition) === address);
    if (!found) return page('Payment', '<p>We do not know this payment.</p>');
    const { id, amount } = found;
    const outcome = body?.['outcome'];
    if (statusOf(found, portals) === 'S') return page('Payment', `<p>Requisition ${id} has been paid.</p>`);
    if (outcome === 'S' || outcome === 'F') {
      found.outcome = outcome;
      return page('Payment', `<p>${outcome === 'S' ? 'Thank you.' : 'The bank has refused.'}</p>`);
    }
    const buttons = '<button name="outcome" value="S">Pay</button> <button name="outcome" value="F">Fail</button>';
    return page('Payment', `<p>Requisition ${escaped(id)}: ₹${amount}</p><form method="post">${buttons}</form>`);
  });
}
