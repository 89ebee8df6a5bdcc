/** How something that was asked for on the card went. */
export interface Notice {
  type: 'success' | 'warning' | 'info';
  title: string;
  message: string;
}

export const NOTICE_ICONS = { success: '✨', warning: '⚠️', info: '👑' };
