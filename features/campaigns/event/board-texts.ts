// The rankings of campaigns, with the names of their texts in `locales`.

interface BoardTexts {
  title: string;
  hint: string;
  /** How points are earned. If missing, `hint` is shown instead. */
  rules?: string;
}

const GIFTER: BoardTexts = { title: 'eventTopGifters', hint: 'eventGifterHint', rules: 'eventGifterRules' };
const HOST: BoardTexts = { title: 'eventPopularity', hint: 'eventHostHint', rules: 'eventHostRules' };

const BOARDS: Record<string, BoardTexts> = {
  gifter: GIFTER,
  top_gifter: GIFTER,
  host: HOST,
  star_host: HOST,
  spender: { title: 'eventEliteSpenders', hint: 'eventSpenderHint' },
  cp: { title: 'eventCpRomance', hint: 'eventCpHint' },
  lucky_games: { title: 'eventLuckyGames', hint: 'eventLuckyGamesHint' },
  family: { title: 'eventClanGlory', hint: 'eventFamilyHint' },
};

/** For an unknown ranking, `t` shows its key as the title. */
export const textsOfBoard = (key: string): BoardTexts =>
  Object.hasOwn(BOARDS, key) ? BOARDS[key]! : { title: key, hint: 'eventRankedHint' };

/** Used until the campaign has loaded, and if the server sends no rankings. */
const DEFAULT_BOARDS = ['gifter', 'host'];

/** The rankings of a campaign, and the one to show: the chosen one if it exists, or else the first. */
export function boardsOf(boards: object | undefined, chosen: string) {
  const keys = boards ? Object.keys(boards) : DEFAULT_BOARDS;
  return { keys, shown: keys.includes(chosen) ? chosen : (keys[0] ?? 'gifter') };
}
