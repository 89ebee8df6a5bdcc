import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

// Taken once: the keyboard must not make the form smaller while somebody types in it.
export const isCompact = height < 720 || width < 380;
export const columnWidth = width >= 600 ? 400 : 420;

/** Gives the first value on small screens. */
export const sized = <T>(compact: T, regular: T): T => (isCompact ? compact : regular);
