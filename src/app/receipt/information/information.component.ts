import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ENVIRONMENT } from '../../core/environment/environment';
import { ContentPageComponent } from './content-page/content-page.component';
import { DocumentsComponent } from './documents/documents.component';
import { TextSection, informationPages } from './pages';
import { QuestionsComponent } from './questions/questions.component';
import { ContentTableComponent } from './table/content-table.component';
import { TextsComponent } from './texts/texts.component';

/** Every page of information that the servers fill. Its address says which; one that leads nowhere stays blank. */
@Component({
  selector: 'app-information',
  imports: [ContentPageComponent, ContentTableComponent, DocumentsComponent, QuestionsComponent, TextsComponent],
  templateUrl: './information.component.html',
  styleUrl: './information.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InformationComponent {
  private readonly pages = informationPages(inject(ENVIRONMENT));
  private readonly segments = toSignal(inject(ActivatedRoute).url, { requireSync: true });

  protected readonly page = computed(() => {
    const address = this.segments().join('/');
    return Object.hasOwn(this.pages, address) ? this.pages[address] : undefined;
  });
  /** Of a page that has several. */
  protected readonly section = linkedSignal(() => {
    const page = this.page();
    return page?.kind === 'texts' ? page.sections[0] : undefined;
  });

  /** Each press asks the servers: the last request may have failed. */
  protected choose({ label, request }: TextSection): void {
    this.section.set({ label, request: { ...request } });
  }
}
