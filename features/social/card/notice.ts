/** The outcome of an action on the card. */
export interface Notice {
  type: 'success' | 'warning' | 'info';
  title: string;
  message: string;
}

export const NOTICE_ICONS = { success: '✨', warning: '⚠️', info: '👑' };
