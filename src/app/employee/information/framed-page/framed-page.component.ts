import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { TranslatePipe } from '@ngx-translate/core';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';

const PAGES = {
  about: { title: 'ABOUT_US_TITLE', addressFrom: (site: ReqResControllerService) => site.getAboutUsPageURL() },
  contact: { title: 'CONTACT_US_TITLE', addressFrom: (site: ReqResControllerService) => site.getContactUsPageURL() },
  terms: { title: 'TERMS_AND_CONDITIONS', addressFrom: (site: ReqResControllerService) => site.getTermsPageURL() },
} as const;

/** Fills its host with one of the site's own pages. No address from elsewhere can get in here. */
@Component({
  selector: 'app-framed-page',
  imports: [TranslatePipe],
  template: `<iframe [src]="address()" [title]="title() | translate"></iframe>`,
  styles: `
    :host {
      display: block;
      height: 100%;
    }

    // Its content has room around it of its own.
    :host(.page) {
      padding: 0;
    }

    iframe {
      display: block;
      width: 100%;
      height: 100%;
      border: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FramedPageComponent {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly site = inject(ReqResControllerService);

  readonly page = input.required<keyof typeof PAGES>();

  protected readonly title = computed(() => PAGES[this.page()].title);
  protected readonly address = computed(() =>
    this.sanitizer.bypassSecurityTrustResourceUrl(PAGES[this.page()].addressFrom(this.site)),
  );
}
