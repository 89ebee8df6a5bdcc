// Yesterday's top three gifters, whom everybody can applaud.

import { useQuery } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useNewDays } from '@/hooks/use-new-days';
import { formatNumber } from '@/lib/formatters';
import type { DailySpotlight } from '@/shared/wire/rewards';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { getDailySpotlight, SPOTLIGHT_KEY } from './api';
import { EmptyPodium, LoadingPodium } from './podium/empty-podium';
import { PLACES, PodiumPlace } from './podium/podium-place';
import { useSalute } from './podium/use-salute';

/**
 * Loads the spotlight and decides between nothing, placeholders, winners and an empty podium.
 * `Section` frames whatever is shown. The applause in `Winners` is written to the cache entry that
 * this query reads, so the new count and the locked button come back down as props.
 */
export function YesterdaySpenderPodium() {
  const { t } = useTranslation('common');
  // For a minute a remount reuses the cached data. `'always'` ignores that limit, so regaining
  // focus fetches even when the data is fresh.
  const { data, isPending } = useQuery({
    queryKey: SPOTLIGHT_KEY,
    queryFn: getDailySpotlight,
    staleTime: 60_000,
    refetchOnWindowFocus: 'always',
  });
  useNewDays(SPOTLIGHT_KEY);
  // Hides the section if it is switched off, and also if the first load failed, as there is no
  // data then. During loading it continues.
  if (!isPending && !data?.enabled) return null;
  // Loading and an empty list share one heading; only actual winners get the other.
  const headingKey = data?.top3?.length ? 'yesterdaySpenderPodium' : 'yesterdayTopSpenders';
  // Missing data can only mean loading here, because a failed load has returned above.
  return (
    <Section heading={t(headingKey, "Yesterday's Top Spenders")}>
      {!data ? <LoadingPodium /> : data.top3?.length ? <Winners {...data} /> : <EmptyPodium />}
    </Section>
  );
}

function Section({ heading, children }: { heading: string; children: ReactNode }) {
  const { fs } = useScale();
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <View style={styles.rule} />
        <Text style={styles.crown}>👑</Text>
        <View style={styles.rule} />
      </View>
      <Text accessibilityRole="header" style={[styles.heading, { fontSize: fs(19, 15) }]}>
        {heading}
      </Text>
      {children}
    </View>
  );
}

/**
 * The defaults cover fields that the response leaves out: no count is shown as 0, and a missing
 * `hasSaluted` leaves the button open.
 */
function Winners({ top3 = [], saluteCount = 0, hasSaluted: isDone = false }: DailySpotlight) {
  const { t } = useTranslation('common');
  const { busy, run } = useSalute();
  // `count` is given twice: the number selects the plural form, while `replace` puts the formatted
  // text into the sentence, such as "1,200" for 1200. Winners are found by rank and not by
  // position, so a list with ranks 1 and 3 leaves the step of rank 2 blank. The button is locked
  // during the request and after the applause.
  return (
    <>
      <Text style={styles.count}>
        {t('saluteCountLabel', { count: saluteCount, replace: { count: formatNumber(saluteCount) } })}
      </Text>
      <View style={[styles.podium, leftToRight]}>
        {PLACES.map((place) => (
          <PodiumPlace key={place.rank} place={place} winner={top3.find(({ rank }) => rank === place.rank)} />
        ))}
      </View>
      <Pressable
        accessibilityState={{ disabled: isDone || busy, busy }}
        disabled={isDone || busy}
        onPress={() => void run()}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <LinearGradient
          colors={isDone ? [hues.slate[600], hues.slate[700]] : [hues.gold[600], hues.amber[500]]}
          style={styles.salute}
        >
          {busy ? (
            <ActivityIndicator size="small" color={hues.brown[900]} />
          ) : (
            <Text numberOfLines={1} style={[styles.saluteText, isDone && styles.salutedText]}>
              {isDone ? `✓ ${t('salutedToday')}` : `👏 ${t('salutePodium')}`}
            </Text>
          )}
        </LinearGradient>
      </Pressable>
    </>
  );
}

/**
 * The radius of `salute` is half its height, 21 of 42, which gives the button round ends.
 */
const styles = StyleSheet.create({
  section: {
    marginTop: 4,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.28)',
    backgroundColor: 'rgba(10, 4, 22, 0.4)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  rule: { flex: 1, height: 1, backgroundColor: 'rgba(255, 200, 77, 0.45)' },
  crown: { fontSize: 17 },
  heading: { color: hues.gold[300], fontFamily: fonts.displayBold, textAlign: 'center' },
  count: { marginBottom: 6, color: hues.lilac[500], fontSize: 12, textAlign: 'center' },
  podium: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  pressed: { opacity: 0.85 },
  salute: { height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 21, marginTop: 10 },
  saluteText: { color: hues.brown[900], fontSize: 14.5, fontWeight: '800' },
  salutedText: { color: '#d1fae5' },
});
