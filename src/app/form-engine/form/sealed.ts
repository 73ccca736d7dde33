import { FormScope } from './form-scope';
import { FormServices } from './form-services';

/**
 * Secrets leave the device as digests or ciphers only, whatever the request is for. Fails with a text: a cipher doesn't
 * take every character, nor as many as one likes.
 */
export async function sealed(
  body: Record<string, unknown>,
  scope: FormScope,
  services: FormServices,
): Promise<Record<string, unknown>> {
  const result = { ...body };
  for (const [id, type] of scope.secrets) {
    const value = result[id];
    if (value === undefined || value === null || value === '') continue;
    try {
      result[id] = await services.seal(String(value), type);
    } catch {
      throw `${scope.state(id)?.field.label || id}: ${services.text('NOT_ENCRYPTED')}`;
    }
  }
  return result;
}
