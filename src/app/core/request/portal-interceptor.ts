import { HttpContextToken, HttpInterceptorFn } from '@angular/common/http';

/** What a portal does around its own requests. Whoever sends one marks it with this; all others pass untouched. */
export const AROUND_REQUEST = new HttpContextToken<HttpInterceptorFn>(() => (request, next) => next(request));

export const portalInterceptor: HttpInterceptorFn = (request, next) =>
  request.context.get(AROUND_REQUEST)(request, next);
