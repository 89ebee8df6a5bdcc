// The month's targets: the host's progress, and every tier with its requirements and rewards.
import { useQuery } from '@tanstack/react-query';
import { memo, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useNewDays } from '@/hooks/use-new-days';
import type { HostTargetStatus, TargetTier } from '@/shared/wire/agency';
import { Icon } from '@/ui/icon';
import { ErrorState } from '@/ui/primitives/error-state';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { AGENCY_KEYS, getAgencyTargetSheet, getHostTargetStatus } from '../api';
import { GOLD } from './colors';
import { HeroCard } from './hero-card';
import { HostSection } from './host-section';
import { paletteOf, progressPercent, sortedTiers } from './standing';
import { TierCard, type TierMark } from './tier-card';

/**
 * Both queries use this age limit: data fetched less than 15 seconds ago comes from the cache when
 * the panel mounts again, without a new request.
 */
const FRESH_MS = 15_000;
const GAP = 10;
const TWO_COLUMNS_FROM = 640;

interface TargetSheetPanelProps {
  /**
   * Only switches the queries on and off. A hidden panel still renders, from whatever the cache
   * holds.
   */
  visible: boolean;
  /** Whether the user is a member of an agency. */
  isSignedAgency: boolean;
  agencyId?: string | null;
  agencyName?: string | null;
  /** Hides the section with the agency's hosts. All screens do so: leaders have a tab for them. */
  hideLeaderRoster?: boolean;
}

export const TargetSheetPanel = memo(function TargetSheetPanel({
  visible,
  isSignedAgency,
  agencyId = null,
  agencyName = null,
  hideLeaderRoster = false,
}: TargetSheetPanelProps) {
  const { t } = useTranslation('agencies');
  // 340 stands in until onLayout reports the real width, and again if the measured width rounds to
  // 0, so the sizes below are never worked out from nothing.
  const [width, setWidth] = useState(340);
  // Runs for users without an agency too, because the table of tiers is shown to them as well.
  const {
    data: status,
    isError,
    refetch,
  } = useQuery({
    queryKey: AGENCY_KEYS.myTargets,
    queryFn: getHostTargetStatus,
    enabled: visible,
    staleTime: FRESH_MS,
  });
  // The error isn't read here: after a refusal the sheet stays undefined and the host section is
  // left out, while the rest of the panel is unaffected.
  const { data: sheet } = useQuery({
    queryKey: AGENCY_KEYS.targetSheet(agencyId ?? ''),
    queryFn: () => getAgencyTargetSheet(agencyId ?? ''),
    enabled: visible && isSignedAgency && agencyId !== null,
    staleTime: FRESH_MS,
    // The server refuses this to everybody except the leader.
    retry: false,
  });
  // This hook and the memo below have to stay above the early returns, since React needs the same
  // hooks in the same order on every render.
  useNewDays(AGENCY_KEYS.myTargets, AGENCY_KEYS.targetSheet(agencyId ?? ''));
  const ladder = useMemo(() => sortedTiers(status?.tiers), [status?.tiers]);
  // A failed refetch doesn't replace the panel as long as earlier data is there. The error only
  // shows when there is nothing else to show.
  if (!status && isError) return <ErrorState onRetry={() => void refetch()} />;
  if (!status) return <ActivityIndicator color={GOLD} style={styles.spinner} />;

  // Relative to a width of 360, within limits: 340 gives about 0.94, anything under 317 gives
  // 0.88, and anything from 468 gives 1.3.
  const scale = Math.min(1.3, Math.max(0.88, width / 360));
  // Rounds to one decimal: at a width of 340, size 16 becomes 15.1.
  const scaled = (size: number) => Math.round(size * scale * 10) / 10;
  // Rounds down so that two cards and the gap fit in one row: 651 gives 320 each, 650 in all.
  // Undefined makes a card fill the row.
  const cardWidth = width >= TWO_COLUMNS_FROM ? Math.floor((width - GAP) / 2) : undefined;
  const title = [styles.title, { fontSize: scaled(16), lineHeight: scaled(23) }];
  return (
    <View
      style={styles.panel}
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width) || 340)}
    >
      {!isSignedAgency && (
        <View style={styles.locked}>
          <Icon name="lock-closed" size={20} color={GOLD} />
          <Text style={[styles.lockedText, { fontSize: scaled(13), lineHeight: scaled(19) }]}>
            {t('ts_lockedNotice')}
          </Text>
        </View>
      )}
      {isSignedAgency && status.progress && (
        <HeroCard status={status} progress={status.progress} ladder={ladder} scale={scale} scaled={scaled} />
      )}
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={title}>
          {t('ts_tierTable')}
        </Text>
        <Text style={styles.note}>{t('ts_tierTableDesc')}</Text>
      </View>
      <View style={styles.cards}>
        {ladder.map((tier) => {
          // Also decides the dimming: a member with progress sees the tiers without a mark darker.
          // Without progress nothing is dimmed, as no tier is nearer than another.
          const mark = markOf(tier, status, isSignedAgency);
          return (
            <TierCard
              key={tier.tier}
              tier={tier}
              palette={paletteOf(ladder, tier)}
              mark={mark}
              isDim={isSignedAgency && !!status.progress && mark === null}
              pct={mark === 'next' && status.progress ? progressPercent(status.progress) : undefined}
              scale={scale}
              scaled={scaled}
              width={cardWidth}
            />
          );
        })}
      </View>
      {sheet && !hideLeaderRoster && (
        <HostSection
          sheet={sheet}
          ladder={ladder}
          agencyName={agencyName}
          monthKey={status.monthKey}
          cardWidth={cardWidth}
          titleStyle={title}
          scaled={scaled}
        />
      )}
    </View>
  );
});

/**
 * The current and next tiers are matched by number, and lower ones count as achieved only for
 * members. With 3 as current and 4 as next, tier 2 is achieved and tier 5 has no mark.
 */
function markOf({ tier }: TargetTier, { progress }: HostTargetStatus, isSigned: boolean): TierMark {
  const current = progress?.currentTier?.tier;
  if (tier === current) return 'current';
  if (tier === progress?.nextTier?.tier) return 'next';
  return isSigned && current !== undefined && tier < current ? 'achieved' : null;
}

/**
 * The gap between the cards must be the GAP that cardWidth subtracts. A larger one would push the
 * second card onto its own row.
 */
const styles = StyleSheet.create({
  spinner: { marginVertical: 40 },
  panel: { gap: 14 },
  locked: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.35)',
    backgroundColor: 'rgba(255, 215, 0, 0.1)',
  },
  lockedText: { flex: 1, color: hues.gold[200], fontWeight: '700' },
  heading: { gap: 3, marginTop: 4 },
  title: { color: hues.white, fontFamily: fonts.displayBold },
  note: { color: hues.lilac[500], fontSize: 12, lineHeight: 17 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
});
