import { isWebAddress } from '../request/address';

/**
 * Lets the links of a server's text lead to the web, in a window of their own, to a mail or a call, and nowhere else.
 * Paths lead to the server's site, where one is given. It takes what is drawn: markup that is parsed once more may hold
 * links that it didn't before.
 */
export function leadLinksOutside(drawn: Element, site?: string): void {
  for (const link of drawn.querySelectorAll('a, area')) {
    const wanted = link.getAttribute('href')?.trim() ?? '';
    const address = site !== undefined && /^\/(?![/\\])/.test(wanted) ? site + wanted : wanted;
    if (isWebAddress(address)) {
      link.setAttribute('href', address);
      link.setAttribute('target', '_blank');
      link.setAttribute('rel', 'noopener');
    } else if (!/^(mailto|tel):/i.test(address)) {
      link.removeAttribute('href');
    }
  }
}
