// Colours of the agency screens. For targets, red means missed, green earned, gold within reach, grey undecided.
import { hues } from '@/ui/theme';

export const RED = '#ff6b6b';
export const GREEN = '#4EFA8B';
export const GOLD = hues.gold.pure;
export const GREY = '#9ca3af';
export const LILAC = '#d9b8ff';
export const AMBER = hues.amber[500];
