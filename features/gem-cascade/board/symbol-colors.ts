/**
 * Gives each gem symbol its four colors, looked up by the number of the symbol. The table has the
 * entries 0 to 7, as many as the sprite sheet has gems, so a new symbol needs an entry in both.
 */
interface SymbolColors {
  primary: string;
  secondary: string;
  highlight: string;
  glow: string;
}

/** The index is the number of the symbol. */
export const SYMBOL_COLORS: readonly SymbolColors[] = [
  { primary: '#8B5CF6', secondary: '#5B21B6', highlight: '#DDD6FE', glow: 'rgba(139, 92, 246, 0.6)' },
  { primary: '#2563EB', secondary: '#1E3A8A', highlight: '#BFDBFE', glow: 'rgba(37, 99, 235, 0.6)' },
  { primary: '#10B981', secondary: '#064E3B', highlight: '#A7F3D0', glow: 'rgba(16, 185, 129, 0.6)' },
  { primary: '#FACC15', secondary: '#854D0E', highlight: '#FEF08A', glow: 'rgba(250, 204, 21, 0.6)' },
  { primary: '#EF4444', secondary: '#7F1D1D', highlight: '#FECACA', glow: 'rgba(239, 68, 68, 0.6)' },
  { primary: '#F97316', secondary: '#9A3412', highlight: '#FED7AA', glow: 'rgba(249, 115, 22, 0.6)' },
  { primary: '#E0F2FE', secondary: '#0284C7', highlight: '#FFFFFF', glow: 'rgba(224, 242, 254, 0.8)' },
  { primary: '#F43F5E', secondary: '#7C3AED', highlight: '#FEF08A', glow: 'rgba(244, 63, 94, 0.85)' },
];

/**
 * A number outside the table, such as 8 or -1, gets the colors of symbol 0, so callers always
 * receive a full set.
 */
export const colorsOf = (symbol: number): SymbolColors => SYMBOL_COLORS[symbol] ?? SYMBOL_COLORS[0]!;
