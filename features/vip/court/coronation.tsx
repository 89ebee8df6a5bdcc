/*
 * Shows a paged ranking for one aristocracy rank at a time, with tabs to change the rank. The
 * chosen rank is part of the query key, so each rank has its own cached pages, and picking another
 * tab swaps the query and remounts the list. Pages are fetched by cursor: nearing the end of the
 * list asks for the next one, and the loaded pages are flattened into rows drawn by `Place`. While
 * there are no rows, the list's empty slot shows the state of the query through `Loaded`.
 */
import { useInfiniteQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, View } from 'react-native';
import type { CoronationCursor, CoronationEntry } from '@/shared/wire/court';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Loaded } from '@/ui/primitives/loaded';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { COURT_KEYS, getCoronationBoard } from '../api';
import { Heading } from '../parts/heading';
import { ARISTOCRACY_RANK_NAMES } from '../perks';
import { goldFill } from '../standing/looks';
import type { CourtStyles } from './court-styles';

const RANKS = [1, 2, 3, 4, 5, 6];
/**
 * Has to be one of `RANKS`, or no tab would match the active key at first.
 */
const INITIAL_RANK = 3;
/**
 * In milliseconds. Going back to a rank within 30 seconds shows its cached pages without a new
 * request, unless the query was invalidated.
 */
const FRESH_MS = 30_000;

/** This week's best users of each rank. The leader wears the crown. */
export function Coronation({ styles }: { styles: CourtStyles }) {
  const { t } = useTranslation('vip');
  const [rank, setRank] = useState(INITIAL_RANK);
  const board = useInfiniteQuery({
    queryKey: COURT_KEYS.coronation(rank),
    // The first page has no `pageParam`, so both cursor fields are undefined. Later pages send the
    // score and the id of the cursor together.
    queryFn: ({ pageParam }) =>
      getCoronationBoard({ rank, limit: 15, cursorScore: pageParam?.score, cursorId: pageParam?.id }),
    initialPageParam: undefined as CoronationCursor | undefined,
    // TanStack Query takes undefined as the end of the list and then sets `hasNextPage` to false.
    getNextPageParam: ({ nextCursor }) => nextCursor ?? undefined,
    staleTime: FRESH_MS,
  });
  const { data, hasNextPage, isFetching, fetchNextPage } = board;
  // The list gets the same array until the pages change. Pages of 15 and 4 items give 19 rows;
  // before the first page arrives, the array is empty.
  const entries = useMemo(() => data?.pages.flatMap(({ items }) => items) ?? [], [data?.pages]);
  return (
    <View>
      <Heading title={t('coronationTitle')} line={t('coronationSub')} />
      <ScrollableTabs
        tabs={RANKS.map((one) => ({ key: String(one), label: ARISTOCRACY_RANK_NAMES[one] ?? `R${one}` }))}
        activeKey={String(rank)}
        onSelect={(key) => setRank(Number(key))}
        look="gold"
      />
      <View style={styles.board}>
        <FlatList
          key={rank}
          data={entries}
          keyExtractor={(entry) => `${entry.userId}_${entry.rank}`}
          renderItem={({ item, index }) => <Place entry={item} isFirst={index === 0} styles={styles} />}
          ListEmptyComponent={
            <Loaded of={board} isSmall>
              <Text style={styles.nobody}>{t('noContenders')}</Text>
            </Loaded>
          }
          onEndReachedThreshold={0.5}
          onEndReached={() => {
            // `isFetching` covers background refetches as well as page loads, so a next page is
            // never requested while either is running.
            if (hasNextPage && !isFetching) void fetchNextPage();
          }}
          nestedScrollEnabled
          showsVerticalScrollIndicator={false}
        />
      </View>
    </View>
  );
}

interface PlaceProps {
  entry: CoronationEntry;
  /**
   * Follows from the position in the list, not from the place number that the entry carries.
   */
  isFirst: boolean;
  styles: CourtStyles;
}

function Place({ entry, isFirst, styles }: PlaceProps) {
  const { t } = useTranslation('vip');
  // In an entry, `rank` is the place on the board. It is renamed because `rank` in `Coronation`
  // means the aristocracy rank of the open tab.
  const { rank: place, userName, avatarUrl, avatarFrame, decreesCompleted, score } = entry;
  return (
    <View style={styles.place}>
      <Text style={[styles.placeNumber, isFirst && styles.first]}>{`#${place}`}</Text>
      <Avatar uri={avatarUrl} label={userName} size={42} frame={avatarFrame} />
      <View style={styles.grow}>
        <Text numberOfLines={1} style={styles.title}>
          {userName}
        </Text>
        <Text numberOfLines={2} style={styles.text}>
          {`${decreesCompleted} ${t('decreesShort')} · ${score} ${t('points')}`}
        </Text>
      </View>
      {isFirst && (
        <View style={[styles.leader, goldFill]}>
          <Icon name="trophy" size={12} color={colors.onGold} />
          <Text numberOfLines={1} style={styles.leaderText}>
            {t('crownLeader')}
          </Text>
        </View>
      )}
    </View>
  );
}
