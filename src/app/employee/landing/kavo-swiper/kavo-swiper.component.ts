/*
 * Takes the announcements from Config and offers each as an excerpt for display, while showAll
 * opens the full text of one in a dialog.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CarouselComponent } from '../../../core/carousel/carousel.component';
import { Announcement, Config } from '../../../core/employee-configuration/config';
import { DialogsService } from '../../../core/dialogs/dialogs.service';

const EXCERPT_LENGTH = 107;

/** The servers' announcements, one at a time. Draws nothing when there are none. */
@Component({
  selector: 'carousel-swiper',
  imports: [CarouselComponent, TranslatePipe],
  templateUrl: './kavo-swiper.component.html',
  styleUrl: './kavo-swiper.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class KavoSwiperComponent {
  private readonly dialogs = inject(DialogsService);

  protected readonly announcements = inject(Config).getAnnouncements;

  protected excerpt({ text }: Announcement): string {
    // A text of 107 characters stays whole; one of 108 keeps its first 107 and gets three dots.
    return text.length > EXCERPT_LENGTH ? text.slice(0, EXCERPT_LENGTH) + '...' : text;
  }

  protected showAll(position: number): void {
    // The position must be an index into the list as it is now, since title and text are read
    // straight from that entry.
    const { title, text } = this.announcements()[position];
    void this.dialogs.alert(title, text, 'OK');
  }
}
