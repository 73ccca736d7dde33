import type { Option } from './definition';

/** Long enough to be searched; keys are numbers, and the area becomes the choice's description. */
export const DISTRICTS: readonly Option[] = [
  { key: 1, val: 'Bankura', area: '6882 km²' },
  { key: 2, val: 'Birbhum', area: '4545 km²' },
  { key: 3, val: 'Howrah', area: '1467 km²' },
  { key: 4, val: 'Malda', area: '3733 km²' },
  { key: 5, val: 'নদিয়া', area: '3927 km²' },
  { key: 6, val: 'Purulia', area: '6259 km²' },
  { key: 7, val: 'Siliguri', area: '837 km²' },
];
