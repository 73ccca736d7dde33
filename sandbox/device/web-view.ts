/** The web view shows the app and nothing else: it opens no windows, and follows no link out of the app. */
export function openNoWindows(): void {
  const open = window.open.bind(window);
  window.open = (address, target, features) => (target === '_self' ? open(address, target, features) : null);
  addEventListener('click', (event) => {
    const link = (event.target as Element).closest('a');
    if (link?.href && (link.target === '_blank' || link.origin !== location.origin)) event.preventDefault();
  });
}
