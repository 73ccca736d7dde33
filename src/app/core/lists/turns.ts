import { Subject, animationFrames, concatMap, map, take } from 'rxjs';

/** Work that would hold up a slow phone if it were done together: one piece in each frame, in the order asked for. */
export class Turns {
  private readonly asked = new Subject<() => void>();

  constructor() {
    const inItsFrame = (work: () => void) => animationFrames().pipe(take(1), map(work));
    this.asked.pipe(concatMap(inItsFrame)).subscribe();
  }

  ask(work: () => void): void {
    this.asked.next(work);
  }
}
