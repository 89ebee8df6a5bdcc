export interface TableLook {
  name: string;
  icon: string;
  gradient: readonly [string, string];
  accent: string;
}

export const TABLE_INVITE_THEMES: Record<string, TableLook> = {
  ludo: { name: 'Ludo', icon: '🎲', gradient: ['#5b1a78', '#22062f'], accent: '#f0abfc' },
  pool: { name: '8-Ball Pool', icon: '🎱', gradient: ['#0f6b46', '#052a1c'], accent: '#6ee7b7' },
  carrom: { name: 'Carrom', icon: '🎯', gradient: ['#8a4b12', '#2b1405'], accent: '#fcd34d' },
  viru: { name: 'Viru', icon: '🃏', gradient: ['#5b21b6', '#1e0b46'], accent: '#c4b5fd' },
  'teen-patti': { name: 'Teen Patti', icon: '🎴', gradient: ['#7f1d1d', '#450a0a'], accent: '#fca5a5' },
  trivia: { name: 'Trivia', icon: '🧠', gradient: ['#0369a1', '#082f49'], accent: '#38bdf8' },
  'who-is-the-spy': {
    name: 'Who Is the Spy',
    icon: '🕵️',
    gradient: ['#1e3a5f', '#0a1628'],
    accent: '#7dd3fc',
  },
  draw: { name: 'Guess My Drawing', icon: '🎨', gradient: ['#9a3412', '#3b0a1f'], accent: '#fdba74' },
};

const UNKNOWN = { icon: '🎮', gradient: ['#374151', '#111827'], accent: '#e5e7eb' } as const;

/** Games that this version doesn't know are shown by their id. */
export const tableLookOf = (game: string): TableLook =>
  Object.hasOwn(TABLE_INVITE_THEMES, game) ? TABLE_INVITE_THEMES[game]! : { ...UNKNOWN, name: game };
