import { isWebAddress } from '../request/address';

/**
 * Lets the links of a server's text lead to the web, in a window of their own, to a mail or a call, and nowhere else.
 * Paths lead to the server's site, where one is given.
 */
export function withLinksOutside(html: string, site?: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  for (const link of body.querySelectorAll('a, area')) {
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
  return body.innerHTML;
}
