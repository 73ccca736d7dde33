import { Route } from '@angular/router';

/** Whether one of the routes takes the address, whatever its query. */
export function isScreenOf(routes: readonly Route[], address: string): boolean {
  const [path = ''] = address.split(/[?#]/);
  const segments = path.split('/').filter(Boolean);
  return routes.some((route) => {
    const pattern = (route.path ?? '').split('/').filter(Boolean);
    return pattern.length === segments.length && pattern.every((part, at) => part[0] === ':' || part === segments[at]);
  });
}

/** Marks screens as a portal's own, for whoever looks them up in the router's configuration. */
export function ofPortal(portal: 'receipt' | 'vendor', routes: readonly Route[]): Route[] {
  return routes.map((route) => ({ ...route, data: { ...route.data, portal } }));
}
