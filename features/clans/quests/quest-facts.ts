// Sorts and counts the quests, and provides their texts.
import { formatShort } from '@/lib/format-compact';
import { formatNumber } from '@/lib/formatters';
import type { FamilyQuest, FamilyQuests } from '@/shared/wire/family';
import type { IconName } from '@/ui/icon';

const DAY_MS = 86_400_000;

export type QuestState = 'claimable' | 'inProgress' | 'claimed';

/**
 * claimed is tested first because a claimed quest normally has completed set too. In the other
 * order it would be offered for claiming again.
 */
export const stateOf = ({ completed, claimed }: FamilyQuest): QuestState =>
  claimed ? 'claimed' : completed ? 'claimable' : 'inProgress';

/**
 * A state's position here is its rank in the list, so rewards waiting to be claimed come first and
 * finished business last.
 */
const ORDER: QuestState[] = ['claimable', 'inProgress', 'claimed'];

export function summaryOf({ quests, totalReward, earnedThisMonth }: FamilyQuests) {
  const claimable = quests.filter((quest) => stateOf(quest) === 'claimable');
  // The spread matters because sort works in place and would otherwise reorder the cached quests.
  // The sort is stable, so quests in the same state keep the server's order. completed includes
  // quests already claimed, while claimableGold leaves them out. For percent, 300 earned of 1200
  // gives 25, and a total of 0 gives 0 instead of NaN.
  return {
    sorted: [...quests].sort((a, b) => ORDER.indexOf(stateOf(a)) - ORDER.indexOf(stateOf(b))),
    completed: quests.filter((quest) => quest.completed).length,
    claimableGold: claimable.reduce((sum, { rewardCoins }) => sum + rewardCoins, 0),
    percent: totalReward > 0 ? Math.min(100, (earnedThisMonth / totalReward) * 100) : 0,
  };
}

/** Rounded up to whole days. 0 for a past or invalid time. */
export const daysUntil = (iso: string, now: number): number =>
  Math.max(0, Math.ceil((Date.parse(iso) - now) / DAY_MS)) || 0;

interface Metric {
  icon: IconName;
  /**
   * A translation key, not the text itself. The translation receives the result of count.
   */
  title: string;
  hint: string;
  /** How the title writes the quest's target. */
  count: (target: number) => string;
}

const METRICS: Record<string, Metric> = {
  chat: { icon: 'chatbubbles', title: 'questChatTitle', hint: 'questChatHint', count: String },
  micDays: { icon: 'calendar', title: 'questMicDaysTitle', hint: 'questMicDaysHint', count: String },
  micMinutes: {
    icon: 'mic',
    title: 'questMicMinutesTitle',
    hint: 'questMicMinutesHint',
    count: (target) => formatNumber(target),
  },
  gifted: { icon: 'gift', title: 'questGiftedTitle', hint: 'questGiftedHint', count: formatShort },
};

/** Undefined for kinds of quests that this version doesn't know. */
export const metricOf = (metric: string): Metric | undefined =>
  Object.hasOwn(METRICS, metric) ? METRICS[metric] : undefined;
