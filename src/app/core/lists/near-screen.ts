const AHEAD = '100px';

/** Tells the rows of a list whether the reader is near them. One observer does for all: many would slow down every frame. */
export class NearScreen {
  private readonly listeners = new WeakMap<Element, (isNear: boolean) => void>();
  private readonly observer = new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) this.listeners.get(target)?.(isIntersecting);
    },
    { rootMargin: AHEAD },
  );

  /** Until the returned function is called. */
  watch(element: Element, tell: (isNear: boolean) => void): () => void {
    this.listeners.set(element, tell);
    this.observer.observe(element);
    return () => this.observer.unobserve(element);
  }
}
