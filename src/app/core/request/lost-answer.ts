/** Fails a submission that may have reached the server: no refusal came, but no answer either. */
export class LostAnswer {
  constructor(
    /** What went wrong on the way, ready to show. */
    readonly text: string,
  ) {}
}
