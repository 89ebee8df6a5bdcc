/*
 * Loads the quests with gaps in their fields filled in, and claims a quest's reward by its id.
 */
import { claimOnce } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { getRecord } from '@/lib/api/methods';
import type { Quest } from '@/shared/wire/quests';

/** Fills in fields that older or newer servers leave out. */
const withDefaults = (quest: Quest): Quest => ({
  ...quest,
  progress: quest.progress ?? 0,
  target: quest.target || 1,
  rewardCoins: quest.rewardCoins ?? 0,
  rewardItem: quest.rewardItem?.name ? quest.rewardItem : null,
});

/**
 * A `target` of 0 becomes 1 as well, so dividing the progress by it stays finite.
 */
export const getQuests = async () => {
  const { quests } = await getRecord<{ quests: Quest[] }>('/events/quests');
  return listOf(quests).map(withDefaults);
};

export const claimQuest = (questId: string) => claimOnce('/events/claim-quest', { questId });
