import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Subject, concatMap, finalize, lastValueFrom, map, takeUntil, timer } from 'rxjs';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { FileDirService } from '../../core/files/file-dir.service';
import { asksForCode } from '../../core/employee-requests/asks-for-code';
import { isPdf } from '../../core/files/file-kind';
import { Raw, fromJson, isRecord, record, text } from '../../core/request/answer';
import { HttpReply } from '../../core/request/exchange';
import { readableFailure } from '../../core/request/readable-failure';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { User } from '../../core/employee-session/user';
import { savedValues } from '../../form-engine/form/save-body';
import { FormScope } from '../../form-engine/form/form-scope';
import { isOption } from '../../form-engine/form/held-value';
import { Answer, AsyncJobTicket, readReportAnswer } from '../../form-engine/results/answer';
import { JobTickets } from '../../form-engine/results/job-tickets';
import { ReportService } from './report.service';

/** Time for the answer to be drawn before the loader goes. */
const DRAWING = 500;
const DRAWING_DETAILS = 1000;

interface Asked {
  readonly id: string;
  readonly body: Raw;
  /** Its answer belongs below a row. */
  readonly isNested: boolean;
}

type Blocks = Extract<Answer, { kind: 'blocks' }>;

/** Runs a report and holds what it was answered. The latest press wins. */
@Injectable()
export class ReportRuns {
  private readonly requests = inject(ReqResControllerService);
  private readonly services = inject(ReportService);
  private readonly files = inject(FileDirService);
  private readonly tickets = inject(JobTickets);
  private readonly user = inject(User);

  readonly answer = signal<Blocks | undefined>(undefined);
  /** What a row's button has brought. */
  readonly details = signal<Raw | undefined>(undefined);
  /** For a result that the server was still working on. */
  readonly ticket = signal<AsyncJobTicket | undefined>(undefined);

  private id = '';
  private scope!: FormScope;
  private yieldsDocument = false;
  /** What was asked last, as long as it is under way. */
  private asked = '';
  private answered = Promise.resolve(false);
  private readonly superseded = new Subject<void>();

  constructor() {
    // A document is still wanted when its screen is left.
    inject(DestroyRef).onDestroy(() => {
      if (!this.yieldsDocument) this.superseded.next();
    });
  }

  open(id: string, scope: FormScope): void {
    this.id = id;
    this.scope = scope;
    this.yieldsDocument = scope.form.type === 'report';
    this.ticket.set(this.tickets.find(id, this.owner));
  }

  /** Each of these is true once its answer stands. */
  run(): Promise<boolean> {
    return this.send(this.id, savedValues(this.scope, this.services));
  }

  /** Fetches what the server was still working on. */
  viewLastReport(): Promise<boolean> {
    const chosen = Object.entries(this.scope.record.toModel()).flatMap(([id, value]) =>
      isOption(value) ? [[id, value.key]] : [],
    );
    return this.send(this.id, { jobId: this.ticket()?.jobId, ...Object.fromEntries(chosen) });
  }

  /** Shows what belongs to a row: a block that came with the answer, or another report. */
  async showDetails(row: number): Promise<boolean> {
    const next = this.answer()?.next;
    const entry: unknown = Array.isArray(next) ? next[row] : undefined;
    if (!isRecord(entry)) return false;
    if (entry['disp'] === 'next') {
      const { id, req } = record(fromJson(text(entry['json'])));
      return this.send(text(id), record(req), true);
    }
    this.superseded.next();
    this.details.set(entry);
    await lastValueFrom(this.services.counted(timer(DRAWING_DETAILS)));
    return true;
  }

  /** The same request again waits for the first; any other takes its place. */
  private async send(id: string, request: Raw | Promise<Raw>, isNested = false): Promise<boolean> {
    try {
      const body = await request;
      const asked = JSON.stringify([id, body]);
      if (asked === this.asked) return await this.answered.catch(() => false);
      this.superseded.next();
      this.asked = asked;
      this.services.clearFailure();
      if (!isNested) this.answer.set(undefined);
      const answered = this.requests.postReport(body, id, this.scope.form.type).pipe(
        concatMap((reply) => this.take(reply, { id, body, isNested })),
        readableFailure(),
        concatMap(() => timer(DRAWING)),
        map(() => true),
        takeUntil(this.superseded),
        finalize(() => (this.asked = '')),
      );
      this.answered = lastValueFrom(this.services.counted(answered, 'REPORTS_LOADER'), { defaultValue: false });
      return await this.answered;
    } catch (failure) {
      this.services.fail(failure);
      return false;
    }
  }

  private async take(reply: unknown, { id, body, isNested }: Asked): Promise<void> {
    const bytes = this.yieldsDocument ? (reply as HttpReply).bytes : undefined;
    if (bytes && isPdf(bytes)) return this.save(bytes);
    const answer = readReportAnswer(bytes ? answerIn(bytes, body) : reply);
    switch (answer.kind) {
      case 'job':
        this.tickets.keep(id, answer.ticket, this.owner);
        if (id === this.id) this.ticket.set(answer.ticket);
        this.services.showToast(answer.message);
        break;
      case 'high-security':
        this.services.showToast(answer.message);
        this.scope.askHighSecurity();
        break;
      case 'blocks':
        this.details.set(isNested ? answer.blocks[0] : undefined);
        if (!isNested) this.answer.set(answer);
        break;
      default:
        if (!isNested) throw SOMETHING_WENT_WRONG;
        this.details.set(undefined);
    }
  }

  private save(content: HttpReply['bytes']): Promise<void> {
    const notificationId = Date.now();
    this.files.announceDownload(notificationId, this.scope.form.header || this.id);
    return this.files.saveFile({ name: `${this.id}.pdf`, content, notificationId, open: true });
  }

  /** Pensioners and the public have no user id. */
  private get owner(): string {
    return this.user.getCurrentUserId() || (this.user.getProfile()?.getMobileNo() ?? '');
  }
}

/** Where a document should be: servers may queue that one, or want a code for it. */
function answerIn(bytes: Uint8Array, body: Raw): unknown {
  const { resp } = record(fromJson(new TextDecoder().decode(bytes)));
  return isRecord(resp) && asksForCode(body) ? { ...resp, highPassFlag: true } : record(resp)['data'];
}
