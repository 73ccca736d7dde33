/*
 * Derives from the form on the screen what the frame has to show: its heading, whether there is
 * anything for a card, and whether a refresh button belongs there. All of this is computed from
 * the holder's signal, so it follows when another form takes the place of the current one. Two
 * handlers stand beside it: one passes changed values on to the flow and to the code request, the
 * other loads the page anew.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { mdiRefresh } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';
import { FocusOnArrivalDirective } from '../../../../core/navigation/focus-on-arrival.directive';
import { P2FormLoadingComponent } from '../../../core/widgets/p2-form-loading.component';
import { CodeRequest } from '../../actions/code-request.service';
import { FormFlow } from '../../actions/form-flow';
import { FieldGridComponent } from '../../../../form-engine/fields/field-grid/field-grid.component';
import { FORM_PROFILE } from '../../../../form-engine/form/form-profile';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { ButtonBarComponent } from '../button-bar/button-bar.component';
import { FormHolder } from '../form-holder';
import { FORBIDDEN } from '../open-form';
import { P2GenericFormService } from '../p2-generic-form.service';
import { ScreenOperations } from '../screen-operations.service';

/** A form with its name and its buttons, as soon as the servers have described it. What a screen adds stands on top. */
@Component({
  selector: 'app-form-frame',
  imports: [
    ButtonBarComponent,
    FieldGridComponent,
    FocusOnArrivalDirective,
    IconComponent,
    MatButtonModule,
    P2FormLoadingComponent,
  ],
  templateUrl: './form-frame.component.html',
  styleUrl: './form-frame.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormFrameComponent {
  protected readonly holder = inject(FormHolder);
  protected readonly operations = inject(ScreenOperations);
  private readonly flow = inject(FormFlow);
  private readonly codes = inject(CodeRequest);
  private readonly profile = inject(FORM_PROFILE);

  /**
   * Empty until a form is there, so hasCard and hasRefresh are both false while the description is
   * still awaited.
   */
  private readonly fields = computed(() => this.holder.form()?.scope.form.fields ?? []);
  /**
   * Undefined while no form is held, and blank for a header that equals FORBIDDEN, so that this
   * marker never shows as a title.
   */
  protected readonly header = computed(() => {
    const header = this.holder.form()?.scope.form.header;
    return header === FORBIDDEN ? '' : header;
  });
  /**
   * Hidden fields alone, or no fields, give no card; a single field of another type is enough for
   * one.
   */
  protected readonly hasCard = computed(() => this.fields().some(({ type }) => type !== 'hidden'));
  /**
   * Profiles that sign in don't get the button, even where the form describes a refreshBtn.
   */
  protected readonly hasRefresh = computed(
    () => !this.profile.signsIn && this.fields().some(({ type }) => type === 'refreshBtn'),
  );
  protected readonly isPlain = inject(P2GenericFormService).isPlain;
  protected readonly refreshIcon = mdiRefresh;

  /** What was found or proved may not be for these values any more. */
  protected heed(scope: FormScope): void {
    this.flow.heed(scope);
    this.codes.heed(scope);
  }

  protected reload(): void {
    // Starts the whole application again, so entries held only in memory are gone.
    location.reload();
  }
}
