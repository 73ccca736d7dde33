import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  Injector,
  afterNextRender,
  computed,
  inject,
} from '@angular/core';
import { MatAutocomplete, MatAutocompleteModule, MatAutocompleteTrigger } from '@angular/material/autocomplete';
import { MatChipsModule } from '@angular/material/chips';
import { MatSelect } from '@angular/material/select';
import { mdiClose } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { keepInSight } from '../../../core/inputs/keyboard-up';
import { MultiSelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { isChoice } from '../../form/held-value';
import { FieldComponent } from '../field-component';
import { LongList, PAGE } from '../long-list';
import { LostListComponent } from '../lost-list/lost-list.component';

/** A short list drops down, a long one is searched by typing. Marked when it must be filled, but never checked. */
@Component({
  selector: 'app-multi-select',
  imports: [FieldModule, IconComponent, LostListComponent, MatAutocompleteModule, MatChipsModule, MatSelect],
  templateUrl: './multi-select.component.html',
  styleUrl: './multi-select.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MultiSelectComponent extends FieldComponent<MultiSelectField> {
  protected readonly removeIcon = mdiClose;
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly picked = computed(() => {
    const chosen = this.value();
    return Array.isArray(chosen) ? (chosen as ListOption[]) : [];
  });
  protected readonly isLong = computed(() => this.field.isSearched || this.state.options().length > PAGE);
  /** What can still be chosen from a long list. */
  protected readonly list = new LongList(
    computed(() => this.state.options().filter((option) => isChoice(option) && !this.isPicked(option))),
  );
  /** Of a short list. What was chosen can be seen, also if the list lacks it. */
  protected readonly options = computed(() => {
    const options = this.state.options();
    return [...options, ...this.picked().filter(({ key }) => !options.some((option) => option.key === key))];
  });
  protected readonly isFull = computed(() => this.field.most > 1 && this.picked().length >= this.field.most);

  protected readonly isSame = (one: ListOption, other: ListOption) => one.key === other.key;

  protected isPicked(option: ListOption): boolean {
    return this.picked().some(({ key }) => key === option.key);
  }

  protected choose(options: readonly ListOption[]): void {
    // Of a list that takes one choice, the latest stands.
    const latest = options.filter((option) => !this.isPicked(option));
    const kept = this.field.most === 1 && latest.length ? latest : options;
    this.control.setValue(kept.filter(isChoice));
    this.chosen();
  }

  protected add(option: ListOption, input: HTMLInputElement, trigger: MatAutocompleteTrigger): void {
    input.value = '';
    this.list.seek('');
    this.choose([...this.picked(), option]);
    // Whoever chooses several need not open it for each.
    const opensAgain = this.field.most !== 1 && !this.isFull();
    setTimeout(() => {
      // Each choice stands above it, and takes it further down. In the middle there is room for both it and the list.
      input.scrollIntoView({ block: opensAgain ? 'center' : 'nearest' });
      if (opensAgain) trigger.openPanel();
    });
  }

  protected remove(option: ListOption): void {
    this.choose(this.picked().filter(({ key }) => key !== option.key));
  }

  protected open(list: MatAutocomplete, input: HTMLInputElement): void {
    // The panel is known once it has been drawn.
    afterNextRender({ read: () => list.panel && this.list.growIn(list) }, { injector: this.injector });
    keepInSight(input, this.destroyRef);
  }
}
