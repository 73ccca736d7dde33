/*
 * Holds the search form and shows what was found. The page provides its own P2RecoveryHeadService,
 * shared with the tables in it, so criteria, answer and ticks last as long as the page. A search
 * goes to the service, whose found signal then changes, and answers turns that into a list of one
 * entry, or of none before the first answer.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatButtonModule } from '@angular/material/button';
import { MatOption, MatSelect } from '@angular/material/select';
import { ClearButtonComponent } from '../../core/date-field/clear-button.component';
import { DateFieldComponent } from '../../core/date-field/date-field.component';
import { FieldModule } from '../../core/inputs/field.module';
import { firstInvalid } from '../../core/inputs/first-invalid';
import { ChoiceFieldComponent } from '../core/widgets/choice-field/choice-field.component';
import { P2RecoveryHeadSearchComponent } from './p2-recovery-head-search.component';
import { P2RecoveryHeadService } from './p2-recovery-head.service';

/** The heads of account to which recoveries go: searched, taken along as a file, edited and saved. */
@Component({
  selector: 'app-p2-recovery-head',
  imports: [
    ChoiceFieldComponent,
    ClearButtonComponent,
    DateFieldComponent,
    FieldModule,
    MatButtonModule,
    MatOption,
    MatSelect,
    P2RecoveryHeadSearchComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './p2-recovery-head.component.html',
  styleUrl: './p2-recovery-head.component.scss',
  providers: [P2RecoveryHeadService],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RecoveryHeadComponent {
  protected readonly heads = inject(P2RecoveryHeadService);
  private readonly location = inject(Location);
  private readonly showFirstInvalid = firstInvalid();

  protected readonly fields = this.heads.recoveryHeadForm.controls;
  /** One table for each answer: it starts on its first page, neither sorted nor filtered. */
  protected readonly answers = computed(() => [this.heads.found() ?? []].flat());

  protected back(): void {
    this.location.back();
  }

  protected search(): void {
    // Comes before the look at the form: if that is invalid, the service marks all fields as
    // touched before it first waits, so the errors already stand when the first invalid field is
    // shown.
    void this.heads.searchListOfHoa();
    if (this.heads.recoveryHeadForm.invalid) this.showFirstInvalid();
  }
}
