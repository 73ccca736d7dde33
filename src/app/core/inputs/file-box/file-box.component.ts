import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { mdiCheck } from '@mdi/js';
import { IconComponent } from '../../icon/icon.component';

/** Where files are chosen, and what was chosen last. Buttons beside it are its content. */
@Component({
  selector: 'app-file-box',
  imports: [IconComponent],
  templateUrl: './file-box.component.html',
  styleUrl: './file-box.component.scss',
  host: { '[attr.data-invalid]': "isWrong() ? '' : null" },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileBoxComponent {
  /** Of the field itself. */
  readonly name = input.required<string>();
  readonly label = input.required<string>();
  readonly fileName = input('');
  readonly accept = input('');
  readonly multiple = input(false);
  readonly required = input(false);
  readonly disabled = input(false);
  readonly isWrong = input(false);
  readonly isUploaded = input(false);
  readonly chosen = output<File[]>();

  protected readonly doneIcon = mdiCheck;

  protected take(chooser: HTMLInputElement): void {
    const files = [...(chooser.files ?? [])];
    // So that the same file can be chosen again.
    chooser.value = '';
    this.chosen.emit(files);
  }
}
