import { Raw, fromJson, isRecord, record, rows, text } from '../../../core/request/answer';

/** The services that save a record, one after the other. */
export interface RecordServices {
  readonly paths: readonly string[];
  /** What they want besides the record. */
  readonly extra: Raw;
}

const FORM = 'ui@';

/** The text of a button: a JSON record of services, "ui@" and an id, or the id of a service. */
export function recordServices(action: string): RecordServices {
  const json = fromJson(action);
  if (isRecord(json)) {
    const services = rows(json['service'], 'serviceName');
    const paths = services.map(({ serviceName }) => pathOf(text(serviceName)));
    // Of each payload the first member of the first record counts.
    const extra = services.flatMap(({ servicePayload }) => Object.entries(record(rows(servicePayload)[0])).slice(0, 1));
    return { paths: [...new Set(paths)], extra: Object.fromEntries(extra) };
  }
  const [, form] = action.split(FORM);
  const path = action.includes('@') ? form && `api/ui/g/${form}` : action && pathOf(action);
  return { paths: path ? [path] : [], extra: {} };
}

function pathOf(service: string): string {
  return service.includes('/') ? service : `api/json/${service}`;
}
