import type { roomNotice as notice } from './room-notice';

/** A browser keeps the sound of a page behind others by itself. */
export const roomNotice = null as typeof notice;
