import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  linkedSignal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule, Validators } from '@angular/forms';
import { MatAutocomplete, MatAutocompleteModule } from '@angular/material/autocomplete';
import { MatIconButton } from '@angular/material/button';
import { MatSelect } from '@angular/material/select';
import { mdiClose } from '@mdi/js';
import { fromEvent, takeUntil } from 'rxjs';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { keyboardUp } from '../../../core/inputs/keyboard-up';
import { isLong } from '../../../core/inputs/locked-text';
import { text } from '../../../core/request/answer';
import { SelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { bare, isEmpty, isOption } from '../../form/held-value';
import { FieldComponent } from '../field-component';
import { LostListComponent } from '../lost-list/lost-list.component';

/** How long the user stops typing before a long list is searched. */
const PAUSE = 600;

/** So many options of a long list are drawn at a time. */
const PAGE = 30;
/** Pixels below the end of what is seen of the list, for which there should be options. */
const AHEAD = 600;

/** A short list drops down, a long one is searched by typing. */
@Component({
  selector: 'app-select-field',
  imports: [
    FieldModule,
    HideCursorDirective,
    IconComponent,
    LostListComponent,
    MatAutocompleteModule,
    MatIconButton,
    MatSelect,
    ReactiveFormsModule,
  ],
  templateUrl: './select-field.component.html',
  styleUrl: './select-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectFieldComponent extends FieldComponent<SelectField> {
  protected readonly clearIcon = mdiClose;
  protected readonly required = Validators.required;
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** What the list is narrowed to. Other options start whole. */
  private readonly sought = linkedSignal({ source: this.state.options, computation: () => '' });
  private pause?: ReturnType<typeof setTimeout>;
  private entered = this.value();

  protected readonly options = computed(() => {
    const options = this.state.options();
    if (!this.state.searched()) return this.withStanding(options);
    const sought = this.sought();
    return sought
      ? options.filter(({ val }) => val.toLowerCase().includes(sought))
      : options.slice(0, this.services.firstOptions);
  });

  /** Of a long list: what the user has come to. Drawn at once, it would hold up a slow phone for seconds. */
  private readonly reached = linkedSignal({ source: this.options, computation: () => PAGE });
  protected readonly drawn = computed(() => this.options().slice(0, this.reached()));

  protected readonly textOf = (value: unknown) => (isOption(value) ? value.val : '');

  protected readonly shape = computed(() => {
    if (!this.state.searched()) return 'list';
    return this.closed() && isLong(this.textOf(this.value())) ? 'text' : 'search';
  });

  protected readonly canClear = computed(() => {
    const { mandatory } = this.field;
    if (isEmpty(this.value()) || mandatory === undefined || this.closed() || this.scope.editing() !== 'open')
      return false;
    // What is open to changes only in a stored record's own way is changed, not emptied.
    if (mandatory && !this.state.searched() && this.state.readonly() === 'E') return false;
    return this.state.options().length > this.scope.profile.clearsAbove[mandatory ? 'mandatory' : 'free'];
  });

  /** What stands can be seen, also in a list that lacks it or means another option by its key. */
  private withStanding(options: readonly ListOption[]): readonly ListOption[] {
    const chosen = text(this.value());
    if (!chosen) return options;
    const same = options.find(({ key }) => key === chosen);
    const held = this.state.standing();
    const standing = held?.key === chosen ? held : (same ?? bare(chosen));
    return same?.val === standing.val ? options : [standing, ...options.filter((option) => option !== same)];
  }

  /** Whoever presses an option, or scrolls to it, is still in the field: the list must stay as it is meanwhile. */
  protected open(list: MatAutocomplete): void {
    // The panel is known once it has been drawn.
    const read = () => {
      const panel = list.panel?.nativeElement as HTMLElement | undefined;
      if (!panel) return;
      panel.onmousedown = (press) => {
        press.preventDefault();
        clearTimeout(this.pause);
      };
      panel.onmouseup = () => this.search();
      panel.onscroll = () => {
        const isNearEnd = panel.scrollHeight - panel.scrollTop - panel.clientHeight < AHEAD;
        if (isNearEnd && this.reached() < this.options().length) this.reached.update((reached) => reached + PAGE);
      };
    };
    afterNextRender({ read }, { injector: this.injector });
    // The list goes where its input is. The whole field may be higher than what is left of the screen.
    keyboardUp
      .pipe(takeUntil(fromEvent(this.host, 'focusout')), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.host.querySelector('input')?.scrollIntoView({ block: 'nearest' }));
  }

  protected enter(): void {
    this.entered = this.value();
  }

  protected edit(): void {
    this.rules.changed(this.field.id);
    this.search();
  }

  protected search(): void {
    clearTimeout(this.pause);
    this.pause = setTimeout(() => {
      const typed = this.value();
      this.sought.set(typeof typed === 'string' && typed.trim() ? typed.toLowerCase() : '');
    }, PAUSE);
  }

  /** What was typed but never chosen is no value, and the option that stood there before is gone with its dependents. */
  protected leave(): void {
    if (isOption(this.value())) return;
    clearTimeout(this.pause);
    this.sought.set('');
    if (isOption(this.entered)) this.clear();
    else this.rules.resetValue(this.field.id);
  }

  protected override chosen(): void {
    clearTimeout(this.pause);
    this.sought.set('');
    this.enter();
    super.chosen();
  }

  protected clear(press?: Event): void {
    // It would open the list.
    press?.stopPropagation();
    this.sought.set('');
    this.rules.clearAutoFill(this.field.id);
    this.enter();
    this.commit();
  }
}
