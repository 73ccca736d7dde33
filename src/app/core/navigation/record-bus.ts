import { Signal, signal } from '@angular/core';
import { BehaviorSubject, Observable } from 'rxjs';

/**
 * Carries one record that its users change in place and send again. Delivery is synchronous: a receiver that
 * sends while it is being notified has its record delivered to all before the outer delivery goes on.
 */
export class RecordBus<T extends object> {
  private readonly records: BehaviorSubject<T>;
  private readonly copy;
  /** For views: a fresh copy at each send, since a signal doesn't notice a record changed in place. */
  readonly view: Signal<Readonly<T>>;

  constructor(first: T) {
    this.records = new BehaviorSubject(first);
    this.copy = signal<Readonly<T>>({ ...first });
    this.view = this.copy.asReadonly();
  }

  get current(): T {
    return this.records.value;
  }

  getData(): Observable<T> {
    return this.records.asObservable();
  }

  sendData(record: T): void {
    this.copy.set({ ...record });
    this.records.next(record);
  }

  /** Changes the given fields of the current record and sends it again. */
  update(fields: Partial<T>): void {
    this.sendData(Object.assign(this.current, fields));
  }
}
