import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { InboxItem } from '../../../core/employee-requests/inbox-item';

/** The cards of the inbox, apart from what scrolls them, so that scrolling checks none of them. */
@Component({
  selector: 'app-inbox-cards',
  imports: [TitleCasePipe],
  templateUrl: './inbox-cards.component.html',
  styleUrl: './inbox-cards.component.scss',
  host: { role: 'list' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InboxCardsComponent {
  readonly items = input.required<readonly InboxItem[]>();
  readonly showKind = input.required<boolean>();
  readonly opened = output<InboxItem>();
}
