import { apiFetch } from '@/lib/api-client';
import { postOnce } from '@/lib/api-methods';
import { doOnce } from '@/lib/deeds';
import type { Quest } from '@/shared/wire/quests';

/** Servers older or newer than this may leave something out. */
const whole = (quest: Quest): Quest => ({
  ...quest,
  progress: quest.progress ?? 0,
  target: quest.target || 1,
  rewardCoins: quest.rewardCoins ?? 0,
  rewardItem: quest.rewardItem?.name ? quest.rewardItem : null,
});

export const getQuests = async () => {
  const { quests } = await apiFetch<{ quests: Quest[] }>('/events/quests');
  return quests.map(whole);
};

export const claimQuest = (questId: string) =>
  doOnce({
    name: `quest ${questId}`,
    ask: (key) => postOnce(key, '/events/claim-quest', { questId }),
  });
