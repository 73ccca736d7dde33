import { Observable, catchError, concatMap, of } from 'rxjs';
import { Raw, neededRows } from '../../../core/request/answer';
import { textFromBase64 } from '../../../core/request/base64';
import { PortalRequests } from './portal-requests';

/** Yields the records that an asset lists. One that can't be had, or is something else, yields nothing. */
export function loadJsonAsset(requests: PortalRequests, id: string): Observable<Raw[]> {
  return requests.loadAsset({ asset_id: id }).pipe(
    concatMap(({ data }) => {
      const [asset] = data ?? [];
      return asset?.a_type === 'JSON' ? of(neededRows(JSON.parse(textFromBase64(asset.a_content)))) : [];
    }),
    catchError(() => []),
  );
}
