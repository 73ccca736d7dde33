import { Observable, catchError, concatMap, of } from 'rxjs';
import { textFromBase64 } from '../../../core/request/base64';
import { PortalRequests } from './portal-requests';

/** Yields the list that an asset holds. One that can't be had, or is something else, yields nothing. */
export function loadJsonAsset<Item>(requests: PortalRequests, id: string): Observable<Item[]> {
  return requests.loadAsset({ asset_id: id }).pipe(
    concatMap(({ data }) => {
      const [asset] = data ?? [];
      const list: unknown = asset?.a_type === 'JSON' && JSON.parse(textFromBase64(asset.a_content));
      return Array.isArray(list) ? of(list as Item[]) : [];
    }),
    catchError(() => []),
  );
}
