import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

// Measured once: the form must not get smaller when the keyboard opens.
export const isCompact = height < 720 || width < 380;
export const columnWidth = width >= 600 ? 400 : 420;

/** Returns the first value on small screens, and the second on others. */
export const sized = <T>(compact: T, regular: T): T => (isCompact ? compact : regular);
