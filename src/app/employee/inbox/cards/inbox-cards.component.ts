import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InboxItem } from '../../../core/employee-requests/inbox-item';
import { ROW_HEIGHT } from './row-height';

/** The cards of the inbox, apart from what scrolls them, so that scrolling checks none of them. */
@Component({
  selector: 'app-inbox-cards',
  imports: [TitleCasePipe, TranslatePipe],
  templateUrl: './inbox-cards.component.html',
  styleUrl: './inbox-cards.component.scss',
  host: { role: 'list', '[style.--row-height.px]': 'rowHeight' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InboxCardsComponent {
  readonly items = input.required<readonly InboxItem[]>();
  readonly showKind = input.required<boolean>();
  readonly opened = output<InboxItem>();

  protected readonly rowHeight = ROW_HEIGHT;
}
