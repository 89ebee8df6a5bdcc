// What each member does for the family in a month, and what it pays.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { claimClanQuest, getClanQuests } from '../api';
import { Nothing, TapToRetry, Waiting } from '../parts/notices';
import { QuestCard } from './quest-card';
import { daysUntil, summaryOf } from './quest-facts';

const KEY = ['clan-quests'];
const FRESH_MS = 15_000;

export function ClanQuestsTab() {
  const { t } = useTranslation('clans');
  const [openedAt] = useState(Date.now);
  const { data, isError, refetch } = useQuery({ queryKey: KEY, queryFn: getClanQuests, staleTime: FRESH_MS });
  const { busy, run } = useOneAtATime();

  const claim = (id: string) =>
    run(async () => {
      try {
        const { coinsCredited = 0 } = await claimClanQuest(id);
        AppAlert.alert(
          t('questCompleteTitle'),
          t('questCompleteBody', { coins: formatNumber(coinsCredited) }),
        );
      } catch (error) {
        showOutcome(error, t('couldNotClaimTitle'), t('questNotClaimed'));
      }
      // Also after a failure: an answer that got lost may have paid.
      void queryClient.invalidateQueries({ queryKey: ['wallet'] });
      await queryClient.invalidateQueries({ queryKey: KEY });
    });

  if (isError) return <TapToRetry text={t('couldNotLoadQuests')} onPress={() => void refetch()} />;
  if (!data) return <Waiting />;
  const summary = summaryOf(data);
  const { quests, totalReward, earnedThisMonth, monthEndIso } = data;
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
            <Icon name="time" size={12} color="#7dd3fc" />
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
      {quests.length === 0 && <Nothing icon="ribbon" title={t('noQuestsAvailable')} />}
      {summary.sorted.map((quest) => (
        <QuestCard key={quest.id} quest={quest} isBusy={busy} onClaim={() => void claim(quest.id)} />
      ))}
      <Text style={styles.footnote}>{t('questsResetFootnote')}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  hero: { padding: 16 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  grow: { flex: 1 },
  title: { flex: 1, color: '#ffffff', fontFamily: fonts.displayExtraBold, fontSize: 18, lineHeight: 27 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'rgba(56, 189, 248, 0.16)',
  },
  pillText: { color: '#7dd3fc', fontSize: 11.5, lineHeight: 16, fontWeight: '800' },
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
  number: { color: '#ffffff', fontFamily: fonts.displayExtraBold, fontSize: 21, lineHeight: 30 },
  gold: { color: colors.accent.gold },
  label: { color: '#b8abd6', fontSize: 11.5, lineHeight: 17, fontWeight: '600', textAlign: 'center' },
  bar: {
    height: 10,
    marginBottom: 5,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  fill: { height: 10, borderRadius: 5, ...gradient(across(['#f59e0b', '#ffd86b'])) },
  footnote: { marginTop: 4, color: '#9a8cc0', fontSize: 11.5, lineHeight: 17, textAlign: 'center' },
});
