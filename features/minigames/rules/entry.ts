import type { HelpSection, HelpStat } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

/** The rules of a game, as shown in its rules sheet. */
export interface RulesEntry {
  title: string;
  subtitle: string;
  badge: string;
  stats: readonly HelpStat[];
  sections: readonly HelpSection[];
  notes: readonly string[];
}

const ACCENTS = [hues.emerald[400], hues.amber[400], hues.sky[300], '#f0abfc'];

/** Creates the stats tiles, each with its own accent colour. */
export const figures = (...rows: readonly [label: string, value: string][]): HelpStat[] =>
  rows.map(([label, value], place) => {
    const color = ACCENTS[place % ACCENTS.length]!;
    return { label, value, color, borderColor: `${color}66` };
  });

export const GOLD = hues.amber[400];
export const MINT = hues.emerald[400];
export const SKY = hues.sky[300];
export const PINK = hues.pink[400];
