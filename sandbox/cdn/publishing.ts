import { isPlainPath } from '@/shared/plain-assets';

/** Whether the file below "v2/" is a container. Language packs are read as they are. */
export const isSealed = (path: string): boolean => !path.startsWith('i18n/') && !isPlainPath(path);
