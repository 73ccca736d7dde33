const LOGO = 'assets/images/logo.svg';
const LOGO_STRENGTH = 0.12;
const MARGIN = 16;

/** What every phone's canvas can hold, in pixels. */
const LONGEST_SIDE = 16_384;
const LARGEST_AREA = 4096 * 4096;

/** Copying all six hundred properties of each element would keep a slow phone busy for minutes. */
const STYLES = [
  ...['align-items', 'background-color', 'border-collapse', 'border-radius', 'box-shadow', 'box-sizing', 'color'],
  ...['border-bottom', 'border-left', 'border-right', 'border-top', 'content', 'display', 'fill', 'flex', 'flex-wrap'],
  ...['font-family', 'font-size', 'font-weight', 'gap', 'grid-template-columns', 'height', 'inset', 'justify-content'],
  ...['letter-spacing', 'line-height', 'margin', 'min-height', 'min-width', 'opacity', 'overflow', 'overflow-wrap'],
  ...['padding', 'position', 'text-align', 'text-transform', 'vertical-align', 'white-space', 'width'],
];

export interface Picture {
  png: Uint8Array<ArrayBuffer>;
  /** The element is too long: its end is missing. */
  isCut: boolean;
}

/** Draws an element as wide as all that can be scrolled to in it, with the app's logo over it. */
export async function pictureOf(element: HTMLElement): Promise<Picture> {
  const { toCanvas } = await import('html-to-image');
  const stage = document.createElement('div');
  stage.inert = true;
  stage.style.cssText = 'position: fixed; left: -100000px';
  const copy = stage.appendChild(element.cloneNode(true) as HTMLElement);
  // Parts that are not near the screen are drawn, too, and nothing has scroll bars.
  copy.style.cssText = `--far-parts: visible; --frame-overflow: hidden; width: ${fullWidth(element) + 2 * MARGIN}px; padding: ${MARGIN}px`;
  element.after(stage);
  try {
    const width = copy.offsetWidth;
    const height = Math.min(copy.offsetHeight, LONGEST_SIDE);
    const canvas = await toCanvas(copy, {
      width,
      height,
      pixelRatio: Math.min(devicePixelRatio, LONGEST_SIDE / height, Math.sqrt(LARGEST_AREA / (width * height))),
      backgroundColor: getComputedStyle(document.body).backgroundColor,
      includeStyleProperties: STYLES,
    });
    await drawLogo(canvas);
    const png = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
    if (!png) throw new Error('The canvas gave no picture');
    return { png: new Uint8Array(await png.arrayBuffer()), isCut: copy.offsetHeight > height };
  } finally {
    stage.remove();
  }
}

function fullWidth(element: HTMLElement): number {
  const hidden = [...element.querySelectorAll('*')].map(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth);
  return element.offsetWidth + hidden.reduce((most, one) => Math.max(most, one), 0);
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
