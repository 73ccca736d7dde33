/*
 * Loads the footer's links once, when the component is created, and keeps the usable ones in a
 * signal for the template. A click scrolls to the top and then goes one of two ways, through
 * OutsideAddress for a link or through EntryOpener for a route. Until the asset arrives the list
 * is empty.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { mdiChevronUp } from '@mdi/js';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { IconComponent } from '../../../core/icon/icon.component';
import { textsOf } from '../../../core/request/answer';
import { EntryOpener } from '../../core/navigation/entry-opener.service';
import { OutsideAddress } from '../../core/navigation/outside-address.service';
import { loadJsonAsset } from '../../core/request/json-asset';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../../core/state/p2-config.service';

interface P2FooterLink {
  label: string;
  /** "link" opens the address in a new window, "route" a screen of the app. */
  type: string;
  link?: string;
  route?: string;
}

@Component({
  selector: 'pavex-footer',
  imports: [IconComponent],
  templateUrl: './p2-footer.component.html',
  styleUrl: './p2-footer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2FooterComponent {
  private readonly entries = inject(EntryOpener);
  private readonly outside = inject(OutsideAddress);
  protected readonly environment = inject(ENVIRONMENT);
  protected readonly engineId = inject(P2ConfigService).engineId;

  protected readonly footerItems = signal<readonly P2FooterLink[]>([]);
  protected readonly up = mdiChevronUp;

  constructor() {
    // The constructor is an injection context, so takeUntilDestroyed needs no DestroyRef here.
    loadJsonAsset(inject(P2ReqResControllerService), 'pvx.footer.links')
      .pipe(takeUntilDestroyed())
      .subscribe((links) => {
        const read = links.map((raw) => textsOf(raw, 'label', 'type', 'link', 'route'));
        // An entry with an empty or absent label is dropped, as there would be nothing to click
        // on.
        this.footerItems.set(read.filter(({ label }) => label));
      });
  }

  protected footerLinkClicked({ type, link, route, label }: P2FooterLink): void {
    // Comes before the type is looked at, so an entry that has a label but no matching address
    // still scrolls and then does nothing more.
    scrollTo(0, 0);
    if (type === 'link' && link) this.outside.open(link);
    if (type === 'route' && route) this.entries.openEntry({ route }, label);
  }

  protected scrollToTop(): void {
    scrollTo({ top: 0, behavior: 'smooth' });
  }
}
