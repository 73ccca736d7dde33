/** Lets the links of a server's text lead to the web, in a window of their own, and nowhere else. */
export function withLinksOutside(html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  for (const link of body.querySelectorAll('a, area')) {
    if (/^https?:\/\//i.test(link.getAttribute('href')?.trim() ?? '')) {
      link.setAttribute('target', '_blank');
      link.setAttribute('rel', 'noopener');
    } else {
      link.removeAttribute('href');
    }
  }
  return body.innerHTML;
}
