import { Injectable } from '@angular/core';
import { ActivatedRouteSnapshot, BaseRouteReuseStrategy } from '@angular/router';

/** Screens whose content the query names are not the same screen any more when it changes. */
@Injectable({ providedIn: 'root' })
export class ScreenReuse extends BaseRouteReuseStrategy {
  override shouldReuseRoute(next: ActivatedRouteSnapshot, current: ActivatedRouteSnapshot): boolean {
    return super.shouldReuseRoute(next, current) && (!next.data['isNamedByQuery'] || isSameQuery(next, current));
  }
}

function isSameQuery({ queryParamMap: next }: ActivatedRouteSnapshot, { queryParamMap }: ActivatedRouteSnapshot) {
  const names = new Set([...next.keys, ...queryParamMap.keys]);
  return [...names].every((name) => next.get(name) === queryParamMap.get(name));
}
