import { FormScope } from './form-scope';
import { FormServices } from './form-services';

/** Secrets leave the device as digests or ciphers only, whatever the request is for. */
export async function sealed(
  body: Record<string, unknown>,
  scope: FormScope,
  services: FormServices,
): Promise<Record<string, unknown>> {
  const result = { ...body };
  for (const [id, type] of scope.secrets) {
    const value = result[id];
    if (value !== undefined && value !== null && value !== '') result[id] = await services.seal(String(value), type);
  }
  return result;
}
