import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api-error';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { failureText, isOpenQuestion } from '@/lib/server-error';
import type { WishingTree } from '@/shared/wire/family';
import { claimFamilyTreeStage, getFamilyTree, getTreeLeaderboards, waterFamilyTree } from '../api';
import { isNamedGold, readTree, wateringDays } from './tree-stages';

const FRESH_MS = 30_000;

const refresh = (...keys: unknown[][]) =>
  Promise.allSettled(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));

const codeOf = (error: unknown) => (error instanceof ApiError ? error.code : undefined);

/** The tree, its boards, and the two things that members do with it. */
export function useTree(clanId: string, isFocused: boolean, onWatered: () => void) {
  const { t } = useTranslation('clans');
  const treeKey = ['familyTree', clanId];
  const tree = useQuery({
    queryKey: treeKey,
    queryFn: ({ signal }) => getFamilyTree(clanId, { signal }),
    enabled: isFocused,
    staleTime: FRESH_MS,
  });
  const boards = useQuery({
    queryKey: ['tree-leaderboards', clanId],
    queryFn: ({ signal }) => getTreeLeaderboards(clanId, { signal }),
    enabled: isFocused,
    staleTime: FRESH_MS,
  });
  const watering = useOneAtATime();
  const claiming = useOneAtATime();
  const say = (text: string) => AppAlert.alert(t('wishingTree'), text);

  const water = () =>
    watering.run(async () => {
      const promised = readTree(queryClient.getQueryData<WishingTree>(treeKey) ?? {}).dailyGold;
      try {
        const answer = await waterFamilyTree(clanId);
        queryClient.setQueryData<WishingTree>(
          treeKey,
          (old) =>
            old && {
              ...old,
              exp: answer.treeExp,
              stage: answer.treeStage,
              nextStageExp: answer.nextStageExp,
              todayCount: answer.todayCount,
              meWateredToday: true,
              myDaysThisWeek: answer.myDaysThisWeek,
              myWateringDays: wateringDays(old) + 1,
            },
        );
        void refresh(treeKey, ['tree-leaderboards', clanId], ['wallet']);
        onWatered();
        if (answer.reason === 'device_limit') say(t('deviceLimitNotice'));
        else say(t(isNamedGold(promised) ? 'waterSuccess' : 'waterSuccessNoGold'));
      } catch (error) {
        const code = codeOf(error);
        // It may have been paid: the record tells whether today is done.
        if (code === 'ALREADY_WATERED' || isOpenQuestion(error)) await refresh(treeKey, ['wallet']);
        if (code === 'ALREADY_WATERED') return;
        say(code === 'FEATURE_DISABLED' ? t('treeDisabled') : failureText(error, t('wishingTree')));
      }
    });

  const refusals: Record<string, string> = {
    ALREADY_CLAIMED: 'alreadyClaimedStage',
    UNDER_MIN_DAYS: 'tree_claim_disabled_days',
    JOINED_AFTER_STAGE: 'joinedAfterStage',
  };
  const claim = (stage: number) =>
    claiming.run(async () => {
      try {
        const { goldGranted = 0, trialItem } = await claimFamilyTreeStage(clanId, stage);
        const gold = formatNumber(goldGranted);
        AppAlert.alert(
          t('tree_claim_success_title'),
          trialItem
            ? t('tree_claim_success_body', { gold, days: trialItem.durationDays, item: trialItem.name })
            : `+${gold} 🪙`,
        );
        await refresh(treeKey, ['wallet']);
      } catch (error) {
        const code = codeOf(error) ?? '';
        if (code === 'ALREADY_CLAIMED' || isOpenQuestion(error)) await refresh(treeKey, ['wallet']);
        say(refusals[code] ? t(refusals[code]) : failureText(error, t('claimFailed')));
      }
    });

  return { tree, boards, water, isWatering: watering.busy, claim, isClaiming: claiming.busy };
}
