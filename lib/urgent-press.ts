import { create } from 'zustand';

/** Whether a bet depends on when the user presses a button. What opens by itself waits, as it would cover this button. */
export const usePressIsUrgent = create(() => false);
