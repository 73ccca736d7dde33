/*
 * Shows a signed-in payer a button for each enabled text field whose id contains a part listed in
 * SOURCES. A press passes the field's id and its source to fill, which reads the profile and
 * writes the value into the form. Without a sign-in there are no buttons.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiHistory } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { onOneLine } from '../../../../core/inputs/one-line';
import { textsOf } from '../../../../core/request/answer';
import { P2ConfigService } from '../../../core/state/p2-config.service';
import { P2SessionUser, nameOf } from '../../../core/state/session-user';
import { signedInUser } from '../../../core/state/storage-keys';
import { EntryForm } from '../entry-form';

/** What of the profile goes into fields whose names say so. */
const SOURCES: readonly [part: string, of: (user: P2SessionUser) => string][] = [
  ['cName', nameOf],
  [
    'cAddress',
    (user) =>
      Object.values(textsOf(user, 'address1', 'address2'))
        .filter(Boolean)
        .join(', '),
  ],
];

/** Spares a signed-in payer to type his own name and address. */
@Component({
  selector: 'app-profile-fill',
  imports: [IconComponent, MatButtonModule],
  template: `
    @for (field of fields(); track field.id) {
      <button matButton type="button" (click)="fill(field.id, field.source)">
        <app-icon [path]="icon" /> {{ field.label }}: Populate existing data from your profile
      </button>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileFillComponent {
  private readonly config = inject(P2ConfigService);
  readonly form = input.required<EntryForm>();
  protected readonly icon = mdiHistory;

  protected readonly fields = computed(() =>
    this.config.isLoggedIn()
      ? this.form()
          .scope.fields.filter(({ field, disabled }) => field.type === 'text' && !disabled())
          .flatMap(({ field: { id, label } }) => {
            // The first part found wins, and case counts: an id with both cName and cAddress would
            // get the name. A field without a source drops out through the empty list.
            const source = SOURCES.find(([part]) => id.includes(part))?.[1];
            return source ? [{ id, label, source }] : [];
          })
      : [],
  );

  /**
   * Also fills fields whose longer ids contain the pressed one: cName fills cName2 too, but cName2
   * leaves cName alone.
   */
  protected fill(used: string, source: (user: P2SessionUser) => string): void {
    const user = signedInUser();
    if (!user) return;
    const alike = this.form().scope.fields.filter(({ field }) => field.id.includes(used));
    // The profile may hold line breaks, which a one-line field cannot show.
    this.form().set(alike.map(({ field: { id } }) => ({ id, value: onOneLine(source(user)) })));
  }
}
