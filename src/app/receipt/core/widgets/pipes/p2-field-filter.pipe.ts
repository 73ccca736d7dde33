import { Pipe, PipeTransform } from '@angular/core';
import { FieldDefinition } from '../../../../form-engine/form/form-metadata';

/** The fields that are drawn. Runs with every redraw: screens show and hide fields in place. */
@Pipe({ name: 'fieldFilter', pure: false })
export class P2FieldFilterPipe implements PipeTransform {
  transform<Fields extends readonly Pick<FieldDefinition, 'show'>[] | null | undefined>(
    fields: Fields,
  ): NonNullable<Fields>[number][] | Extract<Fields, null | undefined> {
    return fields?.filter(({ show }) => show) ?? (fields as Extract<Fields, null | undefined>);
  }
}
