// Titles, texts and icons of known quests. Translations have the keys "<id>_title" and "<id>_desc".

import type { TFunction } from 'i18next';
import { formatNumber } from '@/lib/formatters';
import type { Quest } from '@/shared/wire/quests';

/**
 * Read by position in viewOf, so the order of the three parts matters.
 */
type Look = readonly [title: string, description: string, icon: string];

/**
 * Keyed by the id that remains after ALIASES is applied. The texts are the defaults for ids that
 * have no translation.
 */
const LOOKS: Record<string, Look> = {
  quest_social_friends: ['Social Butterfly', 'Connect with others and add 5 friends to your list', '👥'],
  quest_clan_join: ['Clan Pioneer', 'Join or found a Clan family guild', '🛡️'],
  quest_table_win_1: ['Table Game Challenger', 'Win 1 table match in Ludo, Pool, Carrom, or Viru', '🎲'],
  quest_table_win_10: ['Table Game Champion', 'Win 10 table matches in Ludo, Pool, Carrom, or Viru', '🏆'],
  quest_gift_100k: ['First Sparks of Generosity', 'Send 100,000 Gold in room gifts', '✨'],
  quest_gift_1m: ['Generous Patron', 'Send 1,000,000 Gold in room gifts', '💖'],
  quest_gift_10m: ['High Roller Sovereign', 'Send 10,000,000 Gold in room gifts', '🔥'],
  quest_gift_50m: ['Diamond Benefactor', 'Send 50,000,000 Gold in room gifts', '🐉'],
  quest_receive_100k: ['Voice Debut Host', 'Receive 100,000 Diamonds from audience gifts while hosting', '🎙️'],
  quest_receive_1m: ['Rising Star Broadcaster', 'Receive 1,000,000 Diamonds from audience gifts', '🌟'],
  quest_receive_10m: ['Superstar Idol', 'Receive 10,000,000 Diamonds across all hosted rooms', '🏎️'],
  quest_receive_50m: ['Legendary Broadcaster', 'Receive 50,000,000 Diamonds across all hosted rooms', '👑'],
  quest_blue_10: ['Gifter Prestige X', 'Reach Blue Gifter Level 10 by sending room gifts', '💎'],
  quest_blue_20: ['Gifter Sovereign XX', 'Reach Blue Gifter Level 20 by sending room gifts', '🔷'],
  quest_pink_10: ['Popularity Star X', 'Reach Pink Host Popularity Level 10 by receiving gifts', '🌸'],
  quest_pink_20: ['Popularity Superstar XX', 'Reach Pink Host Popularity Level 20 by receiving gifts', '🌺'],
  quest_vip_1: ['VIP Prestige', 'Unlock VIP 1 prestige status', '👑'],
  quest_host_7d: ['Dedicated Host', 'Stream on mic across 7 distinct days', '📅'],
  quest_medal_level_5: ['Level 5 Prestige', 'Reach level 5 on the Gifter or Popularity track', '🎖️'],
  quest_medal_level_10: ['Level 10 Sovereign', 'Reach level 10 on the Gifter or Popularity track', '🏅'],
  quest_medal_level_20: ['Level 20 Legend', 'Reach level 20 on the Gifter or Popularity track', '👑'],
  quest_medal_single_win: ['Millionaire Win', 'Win 1,000,000 coins from a single bet', '💰'],
  quest_medal_friends_cp: ['Friends CP Bond', 'Form a Friends CP affinity partnership', '💖'],
};

/** Other ids of the same quests. */
const ALIASES: Record<string, string> = {
  quest_host_100k: 'quest_receive_100k',
  quest_host_1m: 'quest_receive_1m',
  quest_host_10m: 'quest_receive_10m',
  quest_host_50m: 'quest_receive_50m',
  quest_vip_unlock: 'quest_vip_1',
};

/**
 * Keeps all the fields of the quest, so a card or a claim can work with the view alone.
 */
export interface QuestView extends Quest {
  title: string;
  description: string;
  icon: string;
}

/**
 * Finds the look of the quest by its id or alias, then translates the texts. A known quest takes
 * its keys from the id, an unknown one from its own titleKey and descriptionKey.
 */
export function viewOf(quest: Quest, t: TFunction<'events'>): QuestView {
  // Object.hasOwn keeps an id such as "toString" from matching an inherited property. Only one
  // alias step is taken, so an alias must point straight to a key of LOOKS. The id inside the
  // returned view stays the original one: "quest_host_1m" gets the look of "quest_receive_1m" but
  // is still claimed under its own id.
  const id = Object.hasOwn(ALIASES, quest.id) ? ALIASES[quest.id]! : quest.id;
  const look = Object.hasOwn(LOOKS, id) ? LOOKS[id] : undefined;
  // The defaults apply only when there is no look, since each look has all three parts.
  const [title = 'Milestone Quest', description = '', icon = '🎯'] = look ?? [];
  // i18next returns the second argument when the key has no translation. Without a key, the text
  // is used as it is.
  const translate = (key: string | undefined, text: string) => (key ? String(t(key, text)) : text);
  return {
    ...quest,
    title: translate(look ? `${id}_title` : quest.titleKey, title),
    description: translate(look ? `${id}_desc` : quest.descriptionKey, description),
    icon,
  };
}

/**
 * The screen draws its chips in this order, and QuestFilter is derived from the list.
 */
export const FILTERS = ['all', 'newcomer', 'gifting', 'host', 'social'] as const;
export type QuestFilter = (typeof FILTERS)[number];

/**
 * Generic, so that a list of QuestView comes back as QuestView and not as plain Quest.
 */
export function chosenBy<Some extends Quest>(filter: QuestFilter, quests: Some[]): Some[] {
  // This is the given array itself, not a copy, so callers must not change it.
  if (filter === 'all') return quests;
  // Making friends is a quest of the category "newcomer".
  const categories: string[] = filter === 'social' ? ['clan', 'newcomer'] : [filter];
  return quests.filter(({ category }) => categories.includes(category));
}

/** Counts all quests, whatever the filter is. */
export const summaryOf = (quests: Quest[]) => ({
  completed: quests.filter(({ completed }) => completed).length,
  claimable: quests.filter(({ completed, claimed }) => completed && !claimed).length,
  earned: quests.reduce((sum, { claimed, rewardCoins }) => sum + (claimed ? rewardCoins : 0), 0),
  /** At least 1, because the screen divides by it. */
  count: quests.length || 1,
});

/**
 * Largest first, because shortCount takes the first step that fits: 2,340,000 is above both limits
 * and must find "M" before "k".
 */
const STEPS = [
  [1_000_000, 'M'],
  [1_000, 'k'],
] as const;

/** "1.5k", "10k", "999". */
export function shortCount(value: number): string {
  // Below 1,000 no step fits, and the empty array leaves the unit undefined.
  const [unit, suffix] = STEPS.find(([least]) => value >= least) ?? [];
  if (!unit) return formatNumber(value);
  // Exact multiples get no decimal: 10,000 / 1,000 gives "10k". Others are rounded to one:
  // 2,340,000 / 1,000,000 = 2.34 gives "2.3M".
  return `${(value / unit).toFixed(value % unit === 0 ? 0 : 1)}${suffix}`;
}
