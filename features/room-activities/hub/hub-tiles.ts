// The games that every room offers, in the order of its hub.
export type GameCallback =
  | 'onSelectBlindDate'
  | 'onSelectLudo'
  | 'onSelectCarrom'
  | 'onSelectViru'
  | 'onSelectPool'
  | 'onSelectTeenPatti'
  | 'onSelectDraw'
  | 'onSelectGreedy'
  | 'onSelectHotGreedy'
  | 'onSelectAnimalRush'
  | 'onSelectFruitSlot'
  | 'onSelectLuckyWheel'
  | 'onSelectMysteryBox'
  | 'onSelectGemCascade'
  | 'onSelectCrashRocket';

export interface HubTile {
  id: string;
  label: string;
  /** Its picture, by the game's type. */
  game: string;
  tag?: string;
  tagColor?: string;
  /** The first one that the hub was given is called. */
  callbacks: [GameCallback, ...GameCallback[]];
}

const PINK = '#ec4899';
const RED = '#ef4444';

export const CASUAL_TILES: HubTile[] = [
  {
    id: 'blind_date',
    label: 'Blind Date',
    game: 'blind-date',
    tag: '1v1',
    tagColor: PINK,
    callbacks: ['onSelectBlindDate'],
  },
  { id: 'ludo', label: 'Ludo', game: 'ludo', tag: 'HOT', tagColor: RED, callbacks: ['onSelectLudo'] },
  { id: 'carrom', label: 'Carrom', game: 'carrom', callbacks: ['onSelectCarrom'] },
  { id: 'viru', label: 'Viru', game: 'viru', tag: 'NEW', tagColor: PINK, callbacks: ['onSelectViru'] },
  { id: 'pool', label: '8-Ball Pool', game: 'pool', callbacks: ['onSelectPool'] },
  {
    id: 'teen-patti',
    label: 'Teen Patti',
    game: 'teen-patti',
    tag: 'HOT',
    tagColor: RED,
    callbacks: ['onSelectTeenPatti'],
  },
  {
    id: 'draw',
    label: 'Guess My Drawing',
    game: 'draw',
    tag: 'NEW',
    tagColor: PINK,
    callbacks: ['onSelectDraw'],
  },
];

export const LUCKY_TILES: HubTile[] = [
  {
    id: 'greedy',
    label: 'Vodiza',
    game: 'greedy',
    tag: 'HOT',
    tagColor: '#f97316',
    callbacks: ['onSelectGreedy'],
  },
  {
    id: 'hotgreedy',
    label: 'Zed Evovuz',
    game: 'hot-greedy',
    tag: 'HOT',
    tagColor: RED,
    callbacks: ['onSelectHotGreedy', 'onSelectAnimalRush'],
  },
  { id: 'luckyfruit', label: 'Zuziv Urudi', game: 'fruit-slot', callbacks: ['onSelectFruitSlot'] },
  { id: 'spin77', label: '77 Deza', game: 'lucky-wheel', callbacks: ['onSelectLuckyWheel'] },
  { id: 'mysterybox', label: 'Mystery Box', game: 'mystery-box', callbacks: ['onSelectMysteryBox'] },
  {
    id: 'gemcascade',
    label: 'Zer Edodari',
    game: 'gem-cascade',
    tag: 'HOT',
    tagColor: '#8b5cf6',
    callbacks: ['onSelectGemCascade'],
  },
  {
    id: 'crashrocket',
    label: 'Zevuv Udoriv',
    game: 'crash-rocket',
    tag: '50×',
    tagColor: RED,
    callbacks: ['onSelectCrashRocket'],
  },
];
