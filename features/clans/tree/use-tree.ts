import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { useNewDays } from '@/hooks/use-new-days';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { failureText, showOutcome, wasDoneBefore } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { WishingTree } from '@/shared/wire/family';
import { claimFamilyTreeStage, getFamilyTree, getTreeLeaderboards, waterFamilyTree } from '../api';
import { CLAN_KEYS } from '../refresh';
import { isUsualGold, readTree, wateringDays } from './tree-stages';

const OPTIONS = { staleTime: 30_000, refetchOnWindowFocus: 'always' } as const;

const codeOf = (error: unknown) => (error instanceof ApiError && error.code) || '';

const REFUSALS: Record<string, string> = {
  ALREADY_CLAIMED: 'alreadyClaimedStage',
  UNDER_MIN_DAYS: 'tree_claim_disabled_days',
  JOINED_AFTER_STAGE: 'joinedAfterStage',
};

/** The tree, its leaderboards, and the two actions of members. */
export function useTree(clanId: string, isFocused: boolean, onWatered: () => void) {
  const { t } = useTranslation('clans');
  const treeKey = CLAN_KEYS.tree(clanId);
  const boardsKey = CLAN_KEYS.treeBoards(clanId);
  const tree = useQuery({
    ...OPTIONS,
    queryKey: treeKey,
    queryFn: ({ signal }) => getFamilyTree(clanId, { signal }),
    enabled: isFocused,
  });
  const boards = useQuery({
    ...OPTIONS,
    queryKey: boardsKey,
    queryFn: ({ signal }) => getTreeLeaderboards(clanId, { signal }),
    enabled: isFocused,
  });
  useNewDays(treeKey, boardsKey);
  const say = (text: string) => AppAlert.alert(t('wishingTree'), text);

  const water = useDeed(() => waterFamilyTree(clanId), {
    changes: [treeKey, boardsKey, APP_QUERY_KEYS.user.wallet],
    failure(error) {
      const code = codeOf(error);
      // The reloaded tree shows that it has been watered today.
      if (code === 'ALREADY_WATERED') return;
      say(code === 'FEATURE_DISABLED' ? t('treeDisabled') : failureText(error, t('wishingTree')));
    },
    onDone(answer) {
      const before = queryClient.getQueryData<WishingTree>(treeKey);
      if (before)
        queryClient.setQueryData<WishingTree>(treeKey, {
          ...before,
          exp: answer.treeExp,
          stage: answer.treeStage,
          nextStageExp: answer.nextStageExp,
          todayCount: answer.todayCount,
          meWateredToday: true,
          myDaysThisWeek: answer.myDaysThisWeek,
          myWateringDays: wateringDays(before) + 1,
        });
      onWatered();
      if (answer.reason === 'device_limit') say(t('deviceLimitNotice'));
      else say(t(isUsualGold(readTree(before ?? {}).dailyGold) ? 'waterSuccess' : 'waterSuccessNoGold'));
    },
  });

  const claim = useDeed((stage: number) => claimFamilyTreeStage(clanId, stage), {
    changes: [treeKey, APP_QUERY_KEYS.user.wallet],
    failure(error) {
      const refusal = REFUSALS[codeOf(error)];
      if (refusal && !wasDoneBefore(error)) say(t(refusal));
      else showOutcome(error, t('wishingTree'), t('claimFailed'));
    },
    onDone({ goldGranted = 0, trialItem }) {
      const gold = formatNumber(goldGranted);
      AppAlert.alert(
        t('tree_claim_success_title'),
        trialItem
          ? t('tree_claim_success_body', { gold, days: trialItem.durationDays, item: trialItem.name })
          : `+${gold} 🪙`,
      );
    },
  });

  return { tree, boards, water, claim };
}
