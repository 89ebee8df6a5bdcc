import { isPlainPath } from '@/shared/plain-assets';

/** Language packs and the badges of rooms: the client knows their address, so they are in no list and never encrypted. */
export const hasFixedAddress = (path: string): boolean => /^(?:i18n|room-levels)\//.test(path);

/** Lists and cards show these by their address. */
const ICONS = /^(?:gifts|rides)\/icons\//;

/** Whether the file below "v2/" is a container. */
export const isSealed = (path: string): boolean =>
  !hasFixedAddress(path) && !ICONS.test(path) && !isPlainPath(path);
