// The weekly league of families. Shown on the family's own page, and among the rankings.
import { FlashList } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { LeagueEntry } from '@/shared/wire/family';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { ListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getCurrentLeague } from './api';
import { HallOfChampionsModal } from './league/hall-of-champions-modal';
import { LeagueCountdown } from './league/league-countdown';
import { LeagueErrorBoundary } from './league/league-error-boundary';
import { LeaguePodium } from './league/league-podium';
import { LeagueBoardRow } from './league/league-row';
import { OwnFamilyCard } from './league/own-family-card';
import { EmptyNotice } from './parts/empty-notice';
import { CLAN_KEYS } from './refresh';

/**
 * A league loaded less than 30 seconds ago is reused when the page mounts again. An explicit
 * `refetch` ignores this limit.
 */
const FRESH_MS = 30_000;
/**
 * Splits the board between the podium in the header and the rows of the list. Both slices have to
 * use the same number, or families would appear twice or not at all.
 */
const ON_PODIUM = 3;
/**
 * Stands in for the board until a league has loaded.
 */
const NOBODY: LeagueEntry[] = [];

/**
 * Defined outside the component, so that the list receives the same function at each render.
 */
const drawRow = ({ item }: { item: LeagueEntry }) => <LeagueBoardRow item={item} />;

/**
 * The boundary has to be a parent of `League`, because React's error boundaries catch errors
 * thrown while rendering their children, not errors of the component that contains them.
 */
export const FamilyLeagueView = () => (
  <LeagueErrorBoundary>
    <League />
  </LeagueErrorBoundary>
);

/**
 * One query feeds the countdown, the card of the viewer's family, the podium and the rows, so they
 * all show the same state of the league. All but the rows sit in the list's header, which makes
 * them scroll along and keeps them visible when there are no rows.
 */
function League() {
  const { t } = useTranslation('clans');
  const [isHallOpen, setHallOpen] = useState(false);
  const league = useQuery({
    queryKey: CLAN_KEYS.league,
    queryFn: getCurrentLeague,
    staleTime: FRESH_MS,
  });
  // An empty board can also mean that the league is still loading or has failed. The notice about
  // an empty league therefore checks `league.data` as well.
  const board = league.data?.board ?? NOBODY;
  // Runs when the user pulls the list down, and when the countdown reaches the end of the week, so
  // that the next league replaces the finished one.
  const reload = () => void league.refetch();
  // With five families on the board, three stand on the podium and two become rows. With two, both
  // stand on the podium and the list itself is empty. The countdown needs `weekEndsAt`, so it
  // appears once the league has loaded, while the button to the hall works from the start.
  return (
    <>
      <FlashList
        CellRendererComponent={ListCell}
        data={board.slice(ON_PODIUM)}
        keyExtractor={({ clanId }) => clanId}
        renderItem={drawRow}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        refreshControl={<GoldRefreshControl refreshing={league.isRefetching} onRefresh={reload} />}
        ListHeaderComponent={
          <View style={styles.header}>
            <View style={[styles.card, styles.banner]}>
              <Text accessibilityRole="header" style={styles.title}>
                {t('leagueTitle')}
              </Text>
              <Text style={styles.subtitle}>{t('leagueSubtitle')}</Text>
              <View style={styles.line}>
                {league.data && <LeagueCountdown weekEndsAt={league.data.weekEndsAt} onExpire={reload} />}
                <Pressable hitSlop={8} onPress={() => setHallOpen(true)} style={styles.open}>
                  <Icon name="trophy" size={14} color={hues.brown[700]} />
                  <Text numberOfLines={1} style={styles.openText}>
                    {t('hallOfChampions')}
                  </Text>
                </Pressable>
              </View>
            </View>
            <Loaded of={league}>
              {({ viewerFamily, gateSc }) => <OwnFamilyCard viewerFamily={viewerFamily} gateSc={gateSc} />}
            </Loaded>
            {board.length > 0 && (
              <View style={styles.card}>
                <Image
                  source={require('@/assets/clans/hall.jpg')}
                  contentFit="cover"
                  contentPosition="top"
                  style={StyleSheet.absoluteFill}
                />
                <LeaguePodium entries={board.slice(0, ON_PODIUM)} />
              </View>
            )}
            {league.data && board.length === 0 && (
              <EmptyNotice icon="sparkles" title={t('noLeagueData')} text={t('leagueEmptyDesc')} />
            )}
          </View>
        }
      />
      <HallOfChampionsModal visible={isHallOpen} onClose={() => setHallOpen(false)} />
    </>
  );
}

/**
 * `overflow: 'hidden'` on `card` cuts the hall picture to the rounded corners. The picture is
 * positioned absolutely and takes up no space, so the podium alone sets the height of its card.
 * `line` may wrap, which moves the hall button below the countdown on a narrow screen.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 14, paddingTop: 10, paddingBottom: 28 },
  header: { gap: 11, paddingBottom: 11 },
  card: {
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    overflow: 'hidden',
    boxShadow: '0px 8px 26px rgba(124, 58, 237, 0.4)',
  },
  banner: { gap: 5, padding: 15, ...gradient(down(['#2D124D', '#1A0933'])) },
  title: {
    color: hues.gold[300],
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 31,
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowRadius: 8,
  },
  subtitle: { color: hues.lilac[100], fontSize: 12.5, lineHeight: 18 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  open: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: colors.accent.gold,
  },
  openText: { flexShrink: 1, color: hues.brown[700], fontSize: 12, lineHeight: 17, fontWeight: '900' },
});
