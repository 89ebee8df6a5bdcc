// Texts for the rankings of campaigns. Languages without the newer keys use the older ones.

interface BoardText {
  keys: string[];
  text: string;
}

interface BoardTexts {
  title: BoardText;
  hint: BoardText;
  /** How points are earned. If missing, `hint` is shown instead. */
  rules?: BoardText;
}

const of = (text: string, ...keys: string[]): BoardText => ({ keys, text });

const GIFTER: BoardTexts = {
  title: of('Top Gifters', 'eventTopGifters', 'halloweenTopGifters'),
  hint: of('Ranked by total gift value sent across Tavrio', 'eventGifterHint', 'halloweenGifterHint'),
  rules: of(
    'Send gifts in voice rooms to climb the Top Gifters leaderboard. Every gold coin sent earns 1 event point.',
    'eventGifterRules',
  ),
};
const HOST: BoardTexts = {
  title: of('Top Hosts', 'eventPopularity', 'halloweenPopularity'),
  hint: of('Ranked by total gift value received across Tavrio', 'eventHostHint', 'halloweenHostHint'),
  rules: of(
    'Receive gifts while speaking or performing on mic to climb the Host Popularity leaderboard. Every gold coin received earns 1 event point.',
    'eventHostRules',
  ),
};

const BOARDS: Record<string, BoardTexts> = {
  gifter: GIFTER,
  top_gifter: GIFTER,
  host: HOST,
  star_host: HOST,
  spender: {
    title: of('Elite Spenders', 'eventEliteSpenders'),
    hint: of('Ranked by total coin spending and gifts sent across Tavrio', 'eventSpenderHint'),
  },
  cp: {
    title: of('CP Romance', 'eventCpRomance'),
    hint: of('Ranked by mutual intimacy and gifts exchanged between CP partners', 'eventCpHint'),
  },
  lucky_games: {
    title: of('Lucky Games', 'eventLuckyGames'),
    hint: of(
      'Ranked by total coins played in Vodiza, Viruzi Vizo, Fruit Slot, 77 Deza & Zer Edodari',
      'eventLuckyGamesHint',
    ),
  },
  family: {
    title: of('Clan Glory', 'eventClanGlory'),
    hint: of('Ranked by total gift contributions from all Clan members', 'eventFamilyHint'),
  },
};

export function textsOfBoard(key: string): BoardTexts {
  if (Object.hasOwn(BOARDS, key)) return BOARDS[key]!;
  return { title: of(key, key), hint: of('Ranked by event activity', 'eventRankedHint') };
}

/** Used until the campaign has loaded, and if the server sends no rankings. */
const DEFAULT_BOARDS = ['gifter', 'host'];

/** The rankings of a campaign, and the one to show: the chosen one if it exists, or else the first. */
export function boardsOf(boards: object | undefined, chosen?: string) {
  const keys = boards ? Object.keys(boards) : DEFAULT_BOARDS;
  return { keys, shown: chosen && keys.includes(chosen) ? chosen : (keys[0] ?? 'gifter') };
}
