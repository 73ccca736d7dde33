import { isRecord, text } from '../../../core/request/answer';
import { FormServices } from '../../../form-engine/form/form-services';

/** Beside a list of records, a service may have something to say to the user. */
export function tellPopup([records, more]: readonly unknown[], services: FormServices): void {
  if (!Array.isArray(records) || !isRecord(more)) return;
  const { popup, msg } = more;
  if (popup === 'Error' || popup === 'Success') {
    void services.alert(popup.toUpperCase(), text(msg), popup === 'Success');
  }
}
