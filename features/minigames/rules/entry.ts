import type { HelpSection, HelpStat } from '@/ui/sheets/info-help-modal';

/** The rules of a game, as shown in its rules sheet. */
export interface RulesEntry {
  title: string;
  subtitle: string;
  badge: string;
  stats: readonly HelpStat[];
  sections: readonly HelpSection[];
  notes: readonly string[];
}

const ACCENTS = ['#34d399', '#fbbf24', '#7dd3fc', '#f0abfc'];

/** Creates the stats tiles, each with its own accent colour. */
export const figures = (...rows: readonly [label: string, value: string][]): HelpStat[] =>
  rows.map(([label, value], place) => {
    const color = ACCENTS[place % ACCENTS.length]!;
    return { label, value, color, borderColor: `${color}66` };
  });

export const GOLD = '#fbbf24';
export const MINT = '#34d399';
export const SKY = '#7dd3fc';
export const PINK = '#f472b6';
