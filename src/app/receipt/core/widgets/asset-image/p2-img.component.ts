/*
 * Asks the server for the asset with the given id and draws the answer by its type: 'avtar' as an
 * image whose source is the content, 'icon' as a server icon named by the content. Until there is
 * content a waiting box takes the place; a failed request leaves it there and shows a toast.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { ServerIconComponent } from '../server-icon/server-icon.component';

/** A picture or icon that the servers keep under an id. */
@Component({
  selector: 'p2-img',
  imports: [ServerIconComponent],
  template: `
    @if (!asset()?.a_content) {
      <div class="waiting"></div>
    } @else if (asset()?.a_type === 'avtar') {
      <img [src]="asset()?.a_content" alt="" />
    } @else if (asset()?.a_type === 'icon') {
      <div class="icon"><p2-server-icon [name]="asset()?.a_content" /></div>
    }
  `,
  styleUrl: './p2-img.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ImgComponent implements OnInit {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly destroyRef = inject(DestroyRef);

  /** Read once. */
  readonly assetId = input.required<string>();

  protected readonly asset = signal<{ a_type: string; a_content: string } | undefined>(undefined);

  /**
   * A required input has no value yet in the constructor, where reading it throws, so the request
   * waits for this hook.
   */
  ngOnInit(): void {
    this.loadImage();
  }

  private loadImage(): void {
    this.requests
      .loadAsset({ asset_id: this.assetId() })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // An answer without data, or with an empty list, leaves `undefined` here: the waiting box
        // stays, without a toast.
        next: ({ data }) => this.asset.set(data?.[0]),
        error: (text: string) => this.dialogs.showToast(text),
      });
  }
}
