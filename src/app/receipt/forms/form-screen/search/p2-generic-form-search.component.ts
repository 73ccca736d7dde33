/*
 * Draws one block of search results by preparing the raw answer for the shared result block and
 * supplying the pictures and icons for it. What the user does there comes back as events: a
 * pressed action goes to the row actions, a request for a whole row opens a dialog, and a link is
 * opened here as well. The events carry an index into the prepared block, so the handlers read
 * that same block again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { Raw } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { OutsideAddress } from '../../../core/navigation/outside-address.service';
import { P2ImgComponent } from '../../../core/widgets/asset-image/p2-img.component';
import { ServerIconComponent } from '../../../core/widgets/server-icon/server-icon.component';
import { ROW_ACTIONS } from '../../actions/row-actions.service';
import { holdsResults } from '../../../../form-engine/form/field';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { LinkGroup, prepareBlock } from '../../../../form-engine/results/block';
import { RowPress } from '../../../../form-engine/results/cells';
import { LinkOpener } from '../../../../form-engine/results/links-block/link-opener';
import { ResultBlockComponent } from '../../../../form-engine/results/result-block/result-block.component';
import { SEARCH_RESULTS } from '../../../../form-engine/results/result-profile';

/** One block of what a search found, with the receipt portal's pictures, dialogs and actions. */
@Component({
  selector: 'generic-form-search',
  imports: [P2ImgComponent, ResultBlockComponent, ServerIconComponent],
  template: `
    @if (block(); as block) {
      <app-result-block
        [block]="block"
        [profile]="profile"
        [busy]="actions.pressed()"
        (pressed)="press($event)"
        (asked)="showAll($event)"
      >
        <ng-template #picture let-id>
          @if (id) {
            <p2-img [assetId]="id" />
          } @else {
            <span class="plain"><p2-server-icon name="description" /></span>
          }
        </ng-template>
        <ng-template #icon let-name><p2-server-icon [name]="name" /></ng-template>
      </app-result-block>
    }
  `,
  styles: `
    p2-img {
      --picture-size: 48px;
      --picture-icon: 24px;

      flex: none;
      width: var(--picture-size);
      height: var(--picture-size);
    }

    .plain {
      display: grid;
      flex: none;
      place-items: center;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      background: var(--mat-sys-primary-container);
      color: var(--mat-sys-on-primary-container);
    }
  `,
  providers: [{ provide: LinkOpener, useExisting: P2GenericFormSearchComponent }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormSearchComponent implements LinkOpener {
  /**
   * Shared with the handlers and the template: what it reports as pressed is passed to the block
   * as busy.
   */
  protected readonly actions = inject(ROW_ACTIONS);
  private readonly dialogs = inject(P2DialogsService);
  private readonly outside = inject(OutsideAddress);
  private readonly router = inject(Router);

  readonly scope = input.required<FormScope>();
  readonly raw = input.required<Raw>();

  protected readonly profile = SEARCH_RESULTS;
  /**
   * Computed again when the scope or the raw answer changes. It may give nothing, in which case
   * the template draws nothing, and for that reason the handlers below check it too.
   */
  protected readonly block = computed(() => {
    const { form } = this.scope();
    // The form's menu icon serves as the picture of the block.
    const { columns, css, menuIcon: picture } = form;
    return prepareBlock(this.raw(), { columns, css, picture, insideForm: holdsResults(form) }, SEARCH_RESULTS);
  });

  protected press({ action, index }: RowPress): void {
    const block = this.block();
    // Only cards have a title to pass on. For a table, or an index without a card, the action is
    // pressed with an undefined title.
    const title = block?.kind === 'cards' ? block.cards[index]?.title : undefined;
    void this.actions.press(action, { scope: this.scope(), title });
  }

  protected showAll(index: number): void {
    const block = this.block();
    // Only a table has details to show in full; the check also narrows the type, so that details()
    // and texts can be used below.
    if (block?.kind !== 'table') return;
    // The dialog is for reading only and gets the block's own texts along with the row's details.
    void this.dialogs.conFirmForm(block.details(index), {
      viewOnly: true,
      titlecaseFlag: false,
      queryMappingObj: block.texts,
    });
  }

  /**
   * The component provides itself as LinkOpener, so whatever is drawn inside it and injects that
   * token calls this very instance. A route stays within the app's router, a link goes through the
   * service for outside addresses, and other types do nothing.
   */
  open({ type, route }: LinkGroup['links'][number]): void {
    if (type === 'route') void this.router.navigateByUrl(route);
    else if (type === 'link') this.outside.open(route);
  }
}
