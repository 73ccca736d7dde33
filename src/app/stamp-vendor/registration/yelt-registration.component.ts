/*
 * Collects a vendor's details and three documents and sends them for registration. Each chosen
 * file is uploaded at once, and what the servers answer is kept in the uploads signal. Saving
 * joins those answers with the form's values into one record and, once that is saved, leads to the
 * login page. Uploads and saving run through the same OneAtATime and get their outcome from
 * verdictOn.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatOption, MatSelect } from '@angular/material/select';
import { Router } from '@angular/router';
import { EMPTY, Observable, catchError, from, map, switchMap } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { FieldModule } from '../../core/inputs/field.module';
import { FileBoxComponent } from '../../core/inputs/file-box/file-box.component';
import { NumberOnlyDirective } from '../../core/inputs/number-only.directive';
import { Raw, isRecord } from '../../core/request/answer';
import { base64FromBytes } from '../../core/request/base64';
import { TransportFailure } from '../../core/request/exchange';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { readableFailure } from '../../core/request/readable-failure';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { ChoiceList } from '../../receipt/core/request/choice-list';
import { P2ErrorService } from '../../receipt/core/request/p2-error.service';
import { tellingLosses } from '../../receipt/core/request/told-failures';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';
import { DocumentKind, VENDOR_DOCUMENTS, VENDOR_TYPES, registrationRecord } from './registration-record';
import { treasuryOffices } from './treasury-offices';

/**
 * The name is the one the file has on the vendor's device; the record takes its file names from
 * the data instead.
 */
interface Upload {
  readonly name: string;
  /** What the servers say of it. */
  readonly data: Raw;
}

/** Where stamp vendors apply for registration. The servers alone judge what is written; the documents must be there. */
@Component({
  selector: 'app-yelt-registration',
  imports: [FieldModule, FileBoxComponent, MatButton, MatOption, MatSelect, NumberOnlyDirective, ReactiveFormsModule],
  templateUrl: './yelt-registration.component.html',
  styleUrl: './yelt-registration.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class YeltRegistrationComponent {
  private readonly requests = inject(YELTReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  /**
   * Turns a request into a promise of its verdict, with a value or a refusal in it. Without a
   * verdict the callers stop and leave everything as it was.
   */
  private readonly verdictOn = tellingLosses();

  /** Vendors register in the web app; the phone app takes no documents. */
  protected readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  protected readonly treasuryData = new ChoiceList(treasuryOffices());
  protected readonly vendorData = VENDOR_TYPES;
  protected readonly documents = VENDOR_DOCUMENTS;
  /**
   * The phone must have exactly ten characters, as both limits are 10. An empty one is caught by
   * `required` alone, because minLength lets empty values pass.
   */
  protected readonly yeltRegister = inject(NonNullableFormBuilder).group({
    name: ['', Validators.required],
    treasury: ['', Validators.required],
    vendorType: ['', Validators.required],
    licenseNumber: ['', Validators.required],
    pan: ['', Validators.required],
    phone: ['', [Validators.required, Validators.minLength(10), Validators.maxLength(10)]],
    address: ['', Validators.required],
  });
  /**
   * A kind is absent until its first upload has been taken. Each change must set a new object, or
   * the signal wouldn't tell the view of it.
   */
  protected readonly uploads = signal<Partial<Record<DocumentKind, Upload>>>({});
  /** Documents were missing when the record was to be saved. */
  protected readonly isMissed = signal(false);
  protected readonly steps = new OneAtATime();

  constructor() {
    this.treasuryData.ask();
  }

  protected uploadFile(kind: DocumentKind, file?: File): void {
    if (file) void this.steps.run(() => this.upload(kind, file));
  }

  /**
   * The documents are those present at the press, while the form's values are read when the step
   * runs.
   */
  protected save(): void {
    const { PAN, LIC, PHOTO } = this.uploads();
    if (PAN && LIC && PHOTO) {
      const documents = { PAN: PAN.data, LIC: LIC.data, PHOTO: PHOTO.data };
      void this.steps.run(() => this.register(registrationRecord(this.yeltRegister.getRawValue(), documents)));
      return;
    }
    // Keeps the order of the list: with only the PAN uploaded, the toast reads "Please upload:
    // Vendor License, Vendor Photo".
    const missing = this.documents.filter(({ kind }) => !this.uploads()[kind]).map(({ name }) => name);
    this.dialogs.showToast(`Please upload: ${missing.join(', ')}`);
    this.isMissed.set(true);
  }

  protected goBack(): void {
    this.location.back();
  }

  /** An earlier document stays until the servers have taken another. */
  private async upload(kind: DocumentKind, file: File): Promise<void> {
    // Reading the file belongs to the stream, so a file that can't be read takes the same path as
    // an upload that failed.
    const sending = from(file.arrayBuffer()).pipe(
      map((bytes) => ({ fileName: file.name, file: base64FromBytes(new Uint8Array(bytes)) })),
      switchMap((content) => this.requests.yeltFileUpload(content)),
      readableFailure(),
    );
    const verdict = await this.verdictOn(sending);
    if (!verdict) return;
    // A refusal or an empty answer leaves all three undefined; the empty object keeps the
    // destructuring from throwing.
    const { status, data, errDesc } = verdict.value?.resp ?? {};
    // An 'S' without a record as its data isn't enough, since the registration is built from the
    // keys in that data.
    const isTaken = status === 'S' && isRecord(data);
    // The new entry comes last, so it replaces one of the same kind and leaves the others: a
    // second PAN changes nothing about the license.
    if (isTaken) this.uploads.update((known) => ({ ...known, [kind]: { name: file.name, data } }));
    // The reason for a refusal goes before the servers' own description. The dialog isn't awaited,
    // so the step ends without it.
    void this.tell(isTaken, isTaken ? 'File uploaded successfully.' : this.errors.parseMsg(verdict.refusal ?? errDesc));
  }

  private async register(record: object): Promise<void> {
    // Lost answers are caught before verdictOn sees them, because they need a warning against
    // sending twice. Other failures are passed on to it.
    const saving = this.requests.yeltRegistration(record).pipe(catchError((failure) => this.tellLoss(failure)));
    const verdict = await this.verdictOn(saving);
    if (!verdict) return;
    // Here the status stands at the top of the value, not under `resp` as with uploads. A verdict
    // without a value counts as not saved.
    const isSaved = verdict.value?.status === 'S';
    await this.tell(isSaved, isSaved ? 'Successfully Uploaded' : 'Something went wrong, please try after sometime.');
    if (isSaved) await this.router.navigateByUrl('/yelt-login');
  }

  /** What was lost may be the answer alone. A refusal is left to others. */
  private tellLoss(failure: unknown): Observable<never> {
    // Throwing within catchError hands the same failure on down the stream.
    if (!(failure instanceof TransportFailure)) throw failure;
    const message = 'Your registration may have arrived all the same. Please check before you send it again.';
    void this.dialogs.infoalert('Error', this.errors.parseFailure(failure), message, 'OK', { flag: false });
    // Completes without a value, so the failure doesn't travel on to be told a second time.
    return EMPTY;
  }

  private tell(isDone: boolean, message: string): Promise<unknown> {
    return this.dialogs.infoalert(isDone ? 'SUCCESS' : 'Error', '', message, 'OK', { flag: isDone });
  }
}
