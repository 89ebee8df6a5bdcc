/*
 * Shows a ranking in a sheet, with one tab for users and one for rooms. The rows come from the
 * status in the props; only if both of its lists are empty is the rocket of the current room
 * requested, and rankListOf makes rows from that. The body shows a spinner, an error with a retry,
 * an empty notice or the rows. Changing the tab picks other rows and sends no new request, as the
 * query doesn't depend on it.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { getRoomRocketStatus } from '@/features/rooms/api';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { SuperRocketRank, SuperRocketStatus } from '@/shared/wire/room-activity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Medal } from '../board/rank-marks';
import { type RankingMode, rankListOf } from './rank-list';

/**
 * Used for both the tab labels and the sheet's title, which changes with the tab.
 */
const TITLES = { user: 'User Rank', room: 'Room Rank' } as const;
const MODES: RankingMode[] = ['user', 'room'];

interface SuperRocketRankingSheetProps {
  /** The tab shown first. */
  mode: RankingMode;
  /**
   * With an empty id no request is sent.
   */
  roomId: string;
  status?: SuperRocketStatus;
  dateLabel: string;
  onClose: () => void;
}

export function SuperRocketRankingSheet(props: SuperRocketRankingSheetProps) {
  const { mode, roomId, status, dateLabel, onClose } = props;
  // The prop only sets the first tab. A later change of it doesn't move a sheet that is already
  // open.
  const [tab, setTab] = useState(mode);
  // One filled list is enough to prevent the request. If only users are ranked, the room tab shows
  // the empty notice, unless the cache already holds this room's rocket.
  const hasRanking = !!status?.userRankList?.length || !!status?.roomRankList?.length;
  // With skipToken nothing is fetched and isLoading stays false. An answer is reused for a minute,
  // for example when the sheet is opened again. isLoadingError covers only a failed first load, so
  // a failed refresh leaves the existing rows in place.
  const {
    data: rocket,
    isLoading,
    isLoadingError,
    refetch,
  } = useQuery({
    queryKey: APP_QUERY_KEYS.room.rocketRanking(roomId ?? null),
    queryFn: roomId && !hasRanking ? () => getRoomRocketStatus(roomId) : skipToken,
    staleTime: 60_000,
  });
  const rows = rankListOf(tab, status, { roomId, rocket });
  // Spinner and error also require that the status has no ranking, so the state of the query can't
  // hide rows that came with the props.
  return (
    <RoomSheet visible onClose={onClose} title={TITLES[tab]} subtitle={dateLabel} style={styles.sheet}>
      <Tabs
        tabs={MODES.map((key) => ({ key, label: TITLES[key] }))}
        activeKey={tab}
        onSelect={setTab}
        style={styles.tabs}
      />
      <ScrollView style={styles.scroll} contentContainerStyle={styles.list}>
        {!hasRanking && isLoading ? (
          <ActivityIndicator size="small" color={hues.gold[600]} style={styles.waiting} />
        ) : !hasRanking && isLoadingError ? (
          <ErrorState onRetry={() => void refetch()} />
        ) : rows.length === 0 ? (
          <EmptyState
            icon={<Icon name="trophy-outline" size={32} color={hues.gold[600]} />}
            title="No Contributors Yet Today"
            description="Send gifts in any voice room to fuel the Super Rocket and claim the top ranking!"
          />
        ) : (
          rows.map((row) => <RankRow key={`${row.rank}:${row.id}`} row={row} />)
        )}
      </ScrollView>
    </RoomSheet>
  );
}

function RankRow({ row: { rank, name, avatar, score, fuel = 0, time } }: { row: SuperRocketRank }) {
  // Rows made from a room's rocket have an empty score. That and "0" hide the line, while "12"
  // shows "Lucky Bag: 12".
  const hasBags = !!score && Number(score) !== 0;
  return (
    <View style={styles.row}>
      <Medal rank={rank} />
      <Avatar uri={avatar} label={name} size={38} />
      <View style={styles.person}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {hasBags && <Text style={styles.small}>{`Lucky Bag: ${score}`}</Text>}
      </View>
      <View style={styles.side}>
        <Text style={styles.fuel}>{`🔥 ${formatNumber(fuel)}`}</Text>
        {!!time && <Text style={styles.small}>{time}</Text>}
      </View>
    </View>
  );
}

/**
 * The minimum height keeps the sheet from collapsing when a tab has few rows, and beyond 380 the
 * list scrolls.
 */
const styles = StyleSheet.create({
  sheet: { minHeight: 420 },
  tabs: { margin: 12, marginBottom: 4 },
  scroll: { flexGrow: 0, maxHeight: 380 },
  list: { gap: 8, padding: 12 },
  waiting: { marginVertical: 60 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  person: { flex: 1, gap: 2 },
  name: { fontSize: 14, fontWeight: '700', color: hues.white },
  small: { fontSize: 11.5, lineHeight: 16, color: hues.lilac[600] },
  side: { alignItems: 'flex-end' },
  fuel: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: '#ffb86b' },
});
