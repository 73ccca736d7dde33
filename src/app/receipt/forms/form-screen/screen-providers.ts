import { P2_DATE_SETTINGS } from '../../core/widgets/date-settings';
import { CodeRequest } from '../actions/code-request.service';
import { FormSave } from '../actions/form-save.service';
import { FormServices } from '../../../form-engine/form/form-services';
import { FormReset } from './form-reset.service';
import { P2GenericFormService } from './p2-generic-form.service';
import { ScreenOperations } from './screen-operations.service';

/**
 * What every described screen of the portals provides for itself. Each adds its profile, its `FIELD_KINDS`, and its own
 * `FormHolder` and `FormFlow`.
 */
export const DESCRIBED_SCREEN = [
  P2GenericFormService,
  { provide: FormServices, useExisting: P2GenericFormService },
  P2_DATE_SETTINGS,
  FormSave,
  FormReset,
  CodeRequest,
  ScreenOperations,
];
