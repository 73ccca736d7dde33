const LOGO = 'assets/images/logo.svg';
const LOGO_STRENGTH = 0.3;
const MARGIN = 16;

/** Draws an element as a PNG picture, as wide as all that can be scrolled to in it, with the app's logo over it. */
export async function pictureOf(element: HTMLElement): Promise<Uint8Array<ArrayBuffer>> {
  const { toCanvas } = await import('html-to-image');
  const stage = document.createElement('div');
  stage.inert = true;
  stage.style.cssText = 'position: fixed; left: -100000px';
  const copy = stage.appendChild(element.cloneNode(true) as HTMLElement);
  copy.style.cssText = `width: ${fullWidth(element) + 2 * MARGIN}px; padding: ${MARGIN}px`;
  element.after(stage);
  try {
    const backgroundColor = getComputedStyle(document.body).backgroundColor;
    const canvas = await toCanvas(copy, { backgroundColor });
    await drawLogo(canvas);
    const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
    if (!picture) throw new Error('The picture is too large');
    return new Uint8Array(await picture.arrayBuffer());
  } finally {
    stage.remove();
  }
}

function fullWidth(element: HTMLElement): number {
  const hidden = [...element.querySelectorAll('*')].map(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth);
  return element.offsetWidth + Math.max(0, ...hidden);
}

async function drawLogo(canvas: HTMLCanvasElement): Promise<void> {
  const logo = new Image();
  logo.src = LOGO;
  await logo.decode();
  const { width, height } = canvas;
  const size = Math.min(width, height);
  const context = canvas.getContext('2d')!;
  context.globalAlpha = LOGO_STRENGTH;
  // The logo's light ground must not veil the text.
  context.globalCompositeOperation = 'multiply';
  context.drawImage(logo, (width - size) / 2, (height - size) / 2, size, size);
}
