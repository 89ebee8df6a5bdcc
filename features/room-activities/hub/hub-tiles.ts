// The games that every room offers, in the order in which they are shown.
import { hues } from '@/ui/theme';

export interface HubTile {
  /**
   * Unique across both lists, but not interchangeable with `game`: `spin77` has the game key
   * `lucky-wheel`, and `blind_date` differs from `blind-date` in a single character. Look a game
   * up by `game`, not by `id`.
   */
  id: string;
  label: string;
  /** Its key in `roomGames` and in `GAME_ICONS`. */
  game: string;
  /**
   * Set together with `tagColor` or not at all in both lists. The type doesn't enforce this, so a
   * new tile with a tag needs its colour too.
   */
  tag?: string;
  tagColor?: string;
}

/**
 * Among the casual games "HOT" is red and the other tags are pink. The lucky games also use orange
 * and violet for "HOT", so there the colour doesn't follow from the tag.
 */
const PINK = hues.pink[500];
const RED = hues.red[500];

export const CASUAL_TILES: HubTile[] = [
  {
    id: 'blind_date',
    label: 'Blind Date',
    game: 'blind-date',
    tag: '1v1',
    tagColor: PINK,
  },
  { id: 'ludo', label: 'Ludo', game: 'ludo', tag: 'HOT', tagColor: RED },
  { id: 'carrom', label: 'Carrom', game: 'carrom' },
  { id: 'viru', label: 'Viru', game: 'viru', tag: 'NEW', tagColor: PINK },
  { id: 'pool', label: '8-Ball Pool', game: 'pool' },
  {
    id: 'teen-patti',
    label: 'Teen Patti',
    game: 'teen-patti',
    tag: 'HOT',
    tagColor: RED,
  },
  {
    id: 'draw',
    label: 'Guess My Drawing',
    game: 'draw',
    tag: 'NEW',
    tagColor: PINK,
  },
  { id: 'spy', label: 'Who Is the Spy', game: 'who-is-the-spy', tag: 'NEW', tagColor: PINK },
  { id: 'trivia', label: 'Trivia', game: 'trivia', tag: 'NEW', tagColor: PINK },
];

export const LUCKY_TILES: HubTile[] = [
  {
    id: 'greedy',
    label: 'Vodiza',
    game: 'greedy',
    tag: 'HOT',
    tagColor: hues.orange[500],
  },
  {
    id: 'hotgreedy',
    label: 'Zed Evovuz',
    game: 'hot-greedy',
    tag: 'HOT',
    tagColor: RED,
  },
  { id: 'luckyfruit', label: 'Zuziv Urudi', game: 'fruit-slot' },
  { id: 'spin77', label: '77 Deza', game: 'lucky-wheel' },
  { id: 'mysterybox', label: 'Mystery Box', game: 'mystery-box' },
  {
    id: 'gemcascade',
    label: 'Zer Edodari',
    game: 'gem-cascade',
    tag: 'HOT',
    tagColor: hues.violet[500],
  },
  {
    id: 'crashrocket',
    label: 'Zevuv Udoriv',
    game: 'crash-rocket',
    tag: '50×',
    tagColor: RED,
  },
];
