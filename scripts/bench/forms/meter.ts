/** Milliseconds from each press or key to the frame that shows what came of it. */
export const times: number[] = [];

/** A message that is sent in a frame arrives after the frame was painted. */
function afterFrame(then: () => void): void {
  requestAnimationFrame(() => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = then;
    port2.postMessage(undefined);
  });
}

function measure({ timeStamp }: Event, isDone: () => boolean): void {
  const look = () => {
    if (isDone()) times.push(performance.now() - timeStamp);
    else afterFrame(look);
  };
  afterFrame(look);
}

export function startMeter(lastText: string): void {
  const isDrawn = () => document.body.textContent.includes(lastText);
  document.addEventListener('click', (event) => measure(event, isDrawn), { capture: true, once: true });
  document.addEventListener('input', (event) => measure(event, () => true), { capture: true });
}
