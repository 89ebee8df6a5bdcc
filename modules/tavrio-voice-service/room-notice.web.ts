import type { roomNotice as notice } from './room-notice';

/** Browsers keep playing the sound of pages in the background. */
export const roomNotice = null as typeof notice;
