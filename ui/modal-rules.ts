/** Dims the screen behind a modal or a sheet. */
export const SHEET_BACKDROP = 'rgba(0, 0, 0, 0.40)';

/** Space between the content of a bottom sheet and the bottom edge, in addition to the inset there. */
export const SHEET_BOTTOM_GAP = 8;

/** Kinds of modals that only their own controls can close. */
export const MUST_NOT_DISMISS_TYPES = [
  'payment_in_progress',
  'forced_update',
  'ban_notice',
  'suspension_notice',
  'destructive_confirmation_running',
] as const;

export const isMustNotDismiss = (type?: string | null): boolean =>
  (MUST_NOT_DISMISS_TYPES as readonly unknown[]).includes(type);
