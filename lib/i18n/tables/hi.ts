import type { TextTables } from '../text-tables';

// No Hindi texts yet: every lookup finds the English one.
export const tables: TextTables = {};
