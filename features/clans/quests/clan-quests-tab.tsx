// The viewer's monthly quests for the family, and their rewards.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { useFreshOnReturn } from '@/hooks/use-fresh-on-return';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { serverNow } from '@/lib/time/server-clock';
import type { FamilyQuests } from '@/shared/wire/family';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Loaded } from '@/ui/primitives/loaded';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { claimClanQuest, getClanQuests } from '../api';
import { EmptyNotice } from '../parts/empty-notice';
import { CLAN_KEYS } from '../refresh';
import { QuestCard } from './quest-card';
import { daysUntil, summaryOf } from './quest-facts';

/**
 * Fifteen seconds. Within this time a remount of the tab shows the cached quests without a new
 * request.
 */
const FRESH_MS = 15_000;

/**
 * Keeps loading apart from display. This component owns the query, and Quests is rendered only
 * from the callback that receives loaded data, so its hooks and calculations can take the data as
 * present.
 */
export function ClanQuestsTab() {
  const { t } = useTranslation('clans');
  // The claim in Quests writes to the cache under this same key, so its result comes back through
  // this query and down again as new data. 'always' makes a return of focus refetch even when the
  // quests are younger than FRESH_MS, which the default setting would not do.
  const quests = useQuery({
    queryKey: CLAN_KEYS.quests,
    queryFn: getClanQuests,
    staleTime: FRESH_MS,
    refetchOnWindowFocus: 'always',
  });
  useFreshOnReturn(CLAN_KEYS.quests);
  return (
    <Loaded of={quests} message={t('couldNotLoadQuests')}>
      {(data) => <Quests data={data} />}
    </Loaded>
  );
}

/**
 * Keeps no copy of the quests. Everything shown is derived from data on each render, so an edit of
 * the cached entry is enough to move a card, the count and the claimable gold together.
 */
function Quests({ data }: { data: FamilyQuests }) {
  const { t } = useTranslation('clans');
  // serverNow is passed, not called, so React runs it once when the component mounts. The days
  // left are therefore measured from one fixed moment and don't shift between renders. If the
  // month ends 2.3 days after that moment, the pill says 3.
  const [openedAt] = useState(serverNow);
  // One deed serves all the cards, so busy is shared: while one claim runs, each claimable card
  // has its button disabled. The id given to run comes back as questId in onDone. The wallet is
  // listed beside the quests because a claim credits coins as well as changing the quest.
  const { busy, run } = useDeed(claimClanQuest, {
    changes: [CLAN_KEYS.quests, APP_QUERY_KEYS.user.wallet],
    failure: [t('couldNotClaimTitle'), 'Please try again.'],
    // The updater returns undefined when nothing is cached, and the cache then stays as it is.
    // Otherwise it copies the list and the one matching quest, and leaves the other quests as the
    // same objects. The claimable gold drops at once, because stateOf looks at claimed first, but
    // earnedThisMonth isn't touched here, so the bar moves only with newly loaded data.
    onDone(answer, questId) {
      // Mark it as claimed, so that it isn't offered again even if loading the quests fails.
      queryClient.setQueryData<FamilyQuests>(
        CLAN_KEYS.quests,
        (now) =>
          now && {
            ...now,
            quests: now.quests.map((one) => (one.id === questId ? { ...one, claimed: true } : one)),
          },
      );
      // Looks in the data of the render that this callback belongs to, not in the entry just
      // written. The result is undefined if the quest isn't in that list or has no reward.
      const promised = data.quests.find(({ id }) => id === questId)?.rewardCoins;
      // The amount the server reports as credited comes first, then the reward the card promised,
      // then 0. Since ?? skips only null and undefined, a reported 0 is shown as 0 even if 500 was
      // promised.
      const coins = formatNumber(answer?.coinsCredited ?? promised ?? 0);
      AppAlert.alert(t('questCompleteTitle'), t('questCompleteBody', { coins }));
    },
  });

  // summary.sorted is a separate array, so quests below still has the server's order. Only its
  // length is used, for the total and for the empty notice.
  const summary = summaryOf(data);
  const { quests, totalReward, earnedThisMonth, monthEndIso } = data;
  // Formatted up front because total appears twice, in the subtitle and under the bar. The
  // calculations in summaryOf use the raw numbers, so these strings are for display only.
  const [earned, total] = [formatNumber(earnedThisMonth), formatNumber(totalReward)];
  return (
    <>
      <PremiumCard variant="elevated" accentHighlight style={styles.hero}>
        <View style={styles.line}>
          <Icon name="trophy" size={24} color={colors.accent.gold} />
          <Text accessibilityRole="header" style={styles.title}>
            {t('monthlyFamilyQuests')}
          </Text>
          <View style={styles.pill}>
            <Icon name="time" size={12} color={hues.sky[300]} />
            <Text style={styles.pillText}>{t('daysLeft', { days: daysUntil(monthEndIso, openedAt) })}</Text>
          </View>
        </View>
        <Text style={styles.sub}>{t('questsHeroSub', { total })}</Text>
        <View style={styles.figures}>
          <View style={styles.figure}>
            <Text style={styles.number}>{`${summary.completed} / ${quests.length}`}</Text>
            <Text style={styles.label}>{t('questsCompleted')}</Text>
          </View>
          <View style={styles.figure}>
            <View style={styles.line}>
              <CurrencyIcon type="gold" amount={summary.claimableGold} size={20} />
              <Text style={[styles.number, styles.gold]}>{formatNumber(summary.claimableGold)}</Text>
            </View>
            <Text style={styles.label}>{t('claimableGold')}</Text>
          </View>
        </View>
        <View style={styles.bar}>
          <View style={[styles.fill, { width: `${summary.percent}%` }]} />
        </View>
        <View style={styles.line}>
          <Text style={[styles.label, styles.grow]}>{t('earnedOfTotal', { earned, total })}</Text>
          <Text style={[styles.label, styles.gold]}>{`${Math.round(summary.percent)}%`}</Text>
        </View>
      </PremiumCard>
      {quests.length === 0 && <EmptyNotice icon="ribbon" title={t('noQuestsAvailable')} />}
      {summary.sorted.map((quest) => (
        <QuestCard key={quest.id} quest={quest} isBusy={busy} onClaim={() => void run(quest.id)} />
      ))}
      <Text style={styles.footnote}>{t('questsResetFootnote')}</Text>
    </>
  );
}

/**
 * The bar clips its fill through overflow, which keeps the rounded ends intact at small widths.
 * gold sets nothing but a colour and has to follow number or label in a style array, or their
 * colour would win.
 */
const styles = StyleSheet.create({
  hero: { padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  grow: { flex: 1 },
  title: { flex: 1, color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 27 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(56, 189, 248, 0.16)',
  },
  pillText: { color: hues.sky[300], fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
  sub: { marginTop: 4, marginBottom: 12, color: '#cdbdf2', fontSize: 12.5, lineHeight: 18 },
  figures: { flexDirection: 'row', gap: 10, marginBottom: 12 },
  figure: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    padding: 10,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  number: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 21, lineHeight: 30 },
  gold: { color: colors.accent.gold },
  label: { color: hues.lilac[600], fontSize: 11.5, lineHeight: 17, fontWeight: '600', textAlign: 'center' },
  bar: {
    height: 10,
    marginBottom: 5,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  fill: { height: 10, borderRadius: 5, ...gradient(across([hues.amber[500], hues.gold[500]])) },
  footnote: { marginTop: 4, color: '#9a8cc0', fontSize: 11.5, lineHeight: 17, textAlign: 'center' },
});
