/** In pixels, the gap included. One for all cards, so that a list can tell where each of them is. */
export const ROW_HEIGHT = 108;
