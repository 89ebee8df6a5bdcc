import { isPlainPath } from '@/shared/plain-assets';

/**
 * True for language packs and room badges. Clients know their URLs, so they are in no
 * catalogue and never encrypted.
 */
export const hasFixedAddress = (path: string): boolean => /^(?:i18n|room-levels)\//.test(path);

/** Lists and cards load these pictures without decrypting them. */
const ICONS = /^(?:gifts|rides)\/icons\//;

/** True if the file below "v2/" is encrypted. */
export const isSealed = (path: string): boolean =>
  !hasFixedAddress(path) && !ICONS.test(path) && !isPlainPath(path);
