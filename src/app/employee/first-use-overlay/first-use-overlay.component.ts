import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  contentChildren,
  effect,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { MatButton, MatIconButton } from '@angular/material/button';
import { mdiHelp } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { animationFrames } from 'rxjs';
import { AppSettings, FIRST_USE_OVERLAYS } from '../../core/employee-configuration/app-settings';
import { IconComponent } from '../../core/icon/icon.component';
import { User } from '../../core/employee-session/user';
import { BackKey } from '../shell/back-key.service';
import { OverlayTipComponent } from './overlay-tip.component';
import { Box, layOutTips } from './tip-layout';

const RING_WIDTH = 6;

/**
 * A screen's help button, and the layer that explains the screen: by itself until it was dismissed once, and at the
 * button. The tips are its content; they mark elements anywhere in the app that carry their name in `data-help`.
 */
@Component({
  selector: 'app-first-use-overlay',
  imports: [IconComponent, MatButton, MatIconButton, OverlayTipComponent, TranslatePipe],
  templateUrl: './first-use-overlay.component.html',
  styleUrl: './first-use-overlay.component.scss',
  host: { '(click)': 'tapped($event.target)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FirstUseOverlayComponent {
  private readonly settings = inject(AppSettings);
  private readonly user = inject(User);

  readonly screen = input.required<keyof typeof FIRST_USE_OVERLAYS>();

  private readonly layer = viewChild.required<ElementRef<HTMLDialogElement>>('layer');
  private readonly close = viewChild.required('close', { read: ElementRef<HTMLElement> });
  private readonly ownTip = viewChild.required(OverlayTipComponent);
  private readonly screenTips = contentChildren(OverlayTipComponent, { descendants: true });
  private readonly tips = computed(() => [...this.screenTips(), this.ownTip()]);
  /** None for a user type that has no overlay: then only the button shows it. */
  private readonly flag = computed(() => {
    const flags = FIRST_USE_OVERLAYS[this.screen()];
    return typeof flags === 'string' ? flags : (flags as Record<string, string>)[this.user.getUserType()];
  });

  private readonly visible = signal(false);
  readonly showing = this.visible.asReadonly();
  protected readonly rings = signal<Record<string, string>[]>([], { equal: sameText });
  /** On screens too small for tips at their buttons they stand below one another, and scroll. */
  protected readonly isList = signal(false);
  protected readonly helpIcon = mdiHelp;

  private readonly backKey = inject(BackKey);
  private giveBackKey = () => undefined as void;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.giveBackKey());
    afterNextRender(() => {
      const flag = this.flag();
      if (flag && !this.settings.isDismissed(flag)) this.show();
    });
    // The buttons may still move: fonts arrive, lists fill, phones are turned.
    effect((onCleanup) => {
      if (!this.visible()) return;
      const following = animationFrames().subscribe(() => this.placeTips());
      onCleanup(() => following.unsubscribe());
    });
  }

  show(): void {
    for (const tip of [...this.tips()].reverse()) tip.target()?.scrollIntoView({ block: 'nearest' });
    const layer = this.layer().nativeElement;
    layer.showModal();
    this.giveBackKey = this.backKey.takeOver(() => this.hide());
    this.placeTips();
    this.visible.set(true);
  }

  protected tapped(target: EventTarget | null): void {
    if (this.layer().nativeElement.contains(target as Node)) this.hide();
  }

  /** The dialog tells of its end only later: the next press of the back key may come before. */
  private hide(): void {
    this.giveBackKey();
    this.layer().nativeElement.close();
  }

  protected dismissed(): void {
    this.giveBackKey();
    this.visible.set(false);
    const flag = this.flag();
    if (flag) this.settings.dismiss(flag);
  }

  private placeTips(): void {
    const tips = this.tips();
    const boxes = tips.map((tip) => ({
      width: tip.element.offsetWidth,
      height: tip.element.offsetHeight,
      place: tip.place(),
      target: ringAround(tip.target()),
    }));
    const { clientWidth: width, clientHeight: height } = this.layer().nativeElement;
    const close = this.close().nativeElement;
    const closeSize = { width: close.offsetWidth, height: close.offsetHeight };
    const places = layOutTips(boxes, closeSize, { width, height });
    this.isList.set(!places);
    places?.forEach((at, index) => Object.assign((tips[index]?.element ?? close).style, pixels(at)));
    const marked = new Map(tips.map((tip, index) => [tip.at(), boxes[index]!.target]));
    this.rings.set([...marked.values()].flatMap((target) => (target ? [pixels(target)] : [])));
  }
}

function ringAround(element: Element | null): Box | undefined {
  if (!element) return undefined;
  const { left, top, width, height } = element.getBoundingClientRect();
  const wider = 2 * RING_WIDTH;
  return { left: left - RING_WIDTH, top: top - RING_WIDTH, width: width + wider, height: height + wider };
}

function pixels(lengths: object): Record<string, string> {
  return Object.fromEntries(Object.entries(lengths).map(([side, length]) => [side, `${length}px`]));
}

function sameText(a: unknown, b: unknown): boolean {
  return JSON.stringify(a) === JSON.stringify(b);
}
