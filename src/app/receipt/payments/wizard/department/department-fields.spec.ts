import { FormServices } from '../../../../form-engine/form/form-services';
import { DepartmentFields, isFixedInChallan } from './department-fields';

const services = {} as FormServices;
const field = (fieldName: string, fieldType: string, more = {}) => ({
  fieldName,
  fieldType,
  isMandatory: 'Y',
  ...more,
});

it('a challan has the payer fill in only what it says, and keeps the dates that it brings', () => {
  const list = [
    field('open', 'text', { isReadOnly: 'N' }),
    field('silent', 'text', { fieldValue: 'A' }),
    field('cPeriodFrom', 'date', { isReadOnly: 'N', fieldValue: '01/04/2026' }),
    field('cPeriodTo', 'date', { isReadOnly: 'N', fieldValue: '30/06/2026' }),
  ];
  const { form } = new DepartmentFields([list], services, isFixedInChallan);
  expect(form.scope.fields.map(({ disabled }) => disabled())).toEqual([false, true, false, false]);
  expect(form.filled()).toEqual({ silent: 'A', cPeriodFrom: '01/04/2026', cPeriodTo: '30/06/2026' });
  expect(form.isComplete()).toBe(false);
});
