// The champions of past weeks.

import { useInfiniteQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { formatDay, formatNumber } from '@/lib/formatters';
import type { Champion, LeagueWeek } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { FamilyTierBadge } from '@/ui/identity/family-tier-badge';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getHallOfChampions } from '../api';
import { EmptyNotice } from '../parts/empty-notice';

/**
 * Sent with the first request and with each later one, so only the cursor differs between pages.
 */
const PAGE_SIZE = 12;

/**
 * `visible` decides whether Hall exists at all, rather than being handed on to the modal. Closing
 * therefore also discards the scroll position and the query's observer.
 */
interface HallOfChampionsModalProps {
  visible: boolean;
  /**
   * Called by the close button and by the modal's own close request. The parent must answer by
   * setting `visible` to false, since nothing in here hides the sheet.
   */
  onClose: () => void;
}

/** Mounted only while open, so that a late response has no effect on the next opening. */
export const HallOfChampionsModal = ({ visible, onClose }: HallOfChampionsModalProps) =>
  visible ? <Hall onClose={onClose} /> : null;

/**
 * Loads past weeks page by page and shows them as one list in a sheet at the bottom of the screen.
 * Its SafeModal has a constant `visible`, because being mounted already means being open.
 */
function Hall({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation('clans');
  const { height } = useWindowDimensions();
  // With gcTime 0 the pages leave the cache once the sheet unmounts. Each opening then starts from
  // the first page with a spinnerless cache miss avoided nowhere else: a kept infinite query would
  // show its old pages and refetch all of them when stale.
  const hall = useInfiniteQuery({
    queryKey: ['hall-of-champions'],
    // pageParam is null for the first page, and after that the nextBeforeWeekKey of the page
    // loaded last.
    queryFn: ({ pageParam }) => getHallOfChampions(PAGE_SIZE, pageParam),
    initialPageParam: null as string | null,
    // Null tells TanStack Query that there are no more pages, which makes hasNextPage false and
    // removes the button. `||` treats an empty key as the end too, where `??` would take it for
    // another cursor. A missing page also ends the list, through `?.`.
    getNextPageParam: (page) => page?.nextBeforeWeekKey || null,
    gcTime: 0,
  });
  // isFetchingNextPage is true only while a further page loads, not during the first load, so the
  // spinner in the footer belongs to the button alone. The button is disabled meanwhile because
  // fetchNextPage by default cancels a running fetch and starts again.
  const { hasNextPage, isFetchingNextPage } = hall;
  // The pages are flattened in the order they were loaded, and the card at index 0 is highlighted
  // as the latest, so this relies on the newest week coming first. Week keys must be unique across
  // pages, as they are the list's keys. Until the first page arrives `data` is undefined and the
  // list shows its empty component, where Loaded receives the query's state. The sheet takes 50%
  // to 85% of the window: 400 to 680 for a height of 800.
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="slide"
      safeTop
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={[styles.sheet, { minHeight: height * 0.5, maxHeight: height * 0.85 }]}>
          <View style={styles.head}>
            <View style={styles.trophy}>
              <Icon name="trophy" size={24} color={hues.brown[700]} />
            </View>
            <Text accessibilityRole="header" style={styles.title}>
              {t('hallOfChampions')}
            </Text>
            <CloseButton onPress={onClose} />
          </View>
          <FlatList
            data={hall.data?.pages.flatMap((page) => listOf(page?.weeks))}
            keyExtractor={({ weekKey }) => weekKey}
            renderItem={({ item, index }) => <WeekCard week={item} isLatest={index === 0} />}
            initialNumToRender={4}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.list}
            ListEmptyComponent={
              <Loaded of={hall}>
                <EmptyNotice icon="ribbon" title={t('noPastWeeks')} />
              </Loaded>
            }
            ListFooterComponent={
              hasNextPage ? (
                <Pressable
                  accessibilityState={{ disabled: isFetchingNextPage, busy: isFetchingNextPage }}
                  disabled={isFetchingNextPage}
                  onPress={() => void hall.fetchNextPage()}
                  style={styles.more}
                >
                  {isFetchingNextPage ? (
                    <ActivityIndicator size="small" color={colors.accent.gold} />
                  ) : (
                    <Text style={styles.moreText}>Load More</Text>
                  )}
                </Pressable>
              ) : null
            }
          />
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * One settled week with a row for each champion, in the order received. `isLatest` changes only
 * the look of the card.
 */
const WeekCard = ({ week, isLatest }: { week: LeagueWeek; isLatest: boolean }) => (
  <View style={[styles.week, isLatest && styles.latest]}>
    <View style={styles.weekHead}>
      <Icon name="calendar" size={15} color={colors.accent.gold} />
      <Text style={styles.weekKey}>{week.weekKey}</Text>
      <Text style={styles.date}>{formatDay(week.settledAt)}</Text>
    </View>
    {listOf(week.champions).map((champion) => (
      <ChampionRow key={`${week.weekKey}-${champion.clanId}`} champion={champion} />
    ))}
  </View>
);

/**
 * Serves three purposes: the look of third place, the fallback for ranks that PLACES lacks, and
 * the type of the entries in PLACES. A field added here is thus required there too.
 */
const THIRD: Record<'label' | 'ink' | 'color' | 'light', string> = {
  label: '3rd',
  ink: hues.white,
  color: '#CD7F32',
  light: '#e8a468',
};
/**
 * Keyed by the champion's rank, starting at 1. Its type promises an entry for any number although
 * only two exist, so a lookup needs a fallback.
 */
const PLACES: Record<number, typeof THIRD> = {
  1: { label: '1st', ink: '#1A1A1A', color: hues.gold.pure, light: hues.gold[100] },
  2: { label: '2nd', ink: '#1A1A1A', color: '#A0B2C6', light: '#e8eef6' },
};

/**
 * One champion family with its place, the number of members paid and the gold. A missing goldPool
 * is formatted as 0, so the amount on the right never stays empty. `!!clanTag` turns an empty tag
 * into false, because a bare string directly inside a View isn't valid in React Native.
 */
function ChampionRow({ champion }: { champion: Champion }) {
  const { t } = useTranslation('clans');
  const { rank, clanName, clanTag, clanTier, avatarUrl, avatarFrame, userId, memberCountPaid, goldPool } =
    champion;
  // Rank 1 finds '1st' and rank 2 finds '2nd'. Rank 3 has no entry in PLACES, so `??` supplies
  // THIRD with '3rd'.
  const { label, ink, color, light } = PLACES[rank] ?? THIRD;
  return (
    <View style={styles.row}>
      <Text style={[styles.place, { color: ink }, gradient(diagonal([light, color]))]}>{label}</Text>
      <Avatar
        uri={avatarUrl}
        frame={avatarFrame ?? null}
        userId={userId}
        label={clanName}
        size={36}
        animated={false}
      />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.name}>
            {clanName}
          </Text>
          {!!clanTag && <FamilyTierBadge tag={clanTag} tier={clanTier} size="sm" />}
        </View>
        <Text numberOfLines={1} style={styles.paid}>{`${memberCountPaid} ${t('membersPaid')}`}</Text>
      </View>
      <View style={styles.end}>
        <Text style={styles.gold}>{`+${formatNumber(goldPool ?? 0)}`}</Text>
        <Text style={styles.unit}>Gold</Text>
      </View>
    </View>
  );
}

/**
 * The sheet rounds only its top corners because `screen` pushes it against the bottom edge.
 * `latest` must come after `week` in the style array, since the later border colour wins. In
 * `title` and `weekKey`, flex: 1 takes the spare width and moves the close button and the date to
 * the end of their lines.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  sheet: {
    paddingHorizontal: 16,
    paddingTop: 16,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.65)',
    ...gradient(
      'radial-gradient(circle at 50% -6%, rgba(255, 200, 77, 0.34), transparent 46%)',
      down(['#3a1673', '#1d0b3c', '#12062a']),
    ),
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 11, marginBottom: 12 },
  trophy: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[600]])),
    boxShadow: '0px 0px 20px rgba(255, 200, 77, 0.6)',
  },
  title: { flex: 1, color: hues.gold[300], fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 32 },
  list: { gap: 11, paddingBottom: 22 },
  week: {
    gap: 9,
    padding: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(196, 160, 255, 0.18)',
    backgroundColor: 'rgba(88, 52, 160, 0.22)',
  },
  latest: {
    borderColor: 'rgba(255, 200, 77, 0.6)',
    ...gradient(diagonal(['rgba(140, 96, 20, 0.45)', 'rgba(60, 28, 110, 0.5)'])),
  },
  weekHead: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  weekKey: { flex: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  date: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 13, minHeight: 50 },
  place: {
    width: 34,
    borderRadius: 11,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 22,
    fontWeight: '900',
    textAlign: 'center',
  },
  texts: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  name: { flexShrink: 1, color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  paid: { color: hues.lilac[600], fontSize: 11.5, lineHeight: 16 },
  end: { alignItems: 'flex-end' },
  gold: { color: hues.gold.pure, fontSize: 14, lineHeight: 20, fontWeight: '900' },
  unit: { color: hues.lilac[600], fontSize: 10.5, lineHeight: 15 },
  more: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 46,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
  },
  moreText: { color: colors.accent.gold, fontSize: 14, lineHeight: 20, fontWeight: '800' },
});
