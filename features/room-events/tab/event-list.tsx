import { FlashList } from '@shopify/flash-list';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { retryFailedLoads } from '@/lib/query-client';
import type { RoomEvent } from '@/shared/wire/room-event';
import { ListCell } from '@/ui/list-cell';
import { ErrorState } from '@/ui/primitives/error-state';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { Text } from '@/ui/text';
import { fonts, hues, spacing } from '@/ui/theme';
import { RoomEventCard } from '../card/room-event-card';
import type { EventRow } from './event-rows';
import { TypeFilters } from './type-filters';

interface EventListProps {
  rows: EventRow[];
  /** Some of the events couldn't be loaded. */
  isFailed: boolean;
  now: number;
  type: string;
  onType: (type: string) => void;
  isRefreshing: boolean;
  onRefresh: () => void;
  onOpen: (event: RoomEvent) => void;
  onJoin: (roomId: string) => void;
  onToggleSubscribe: (event: RoomEvent) => void;
}

export function EventList({
  rows,
  isFailed,
  now,
  type,
  onType,
  isRefreshing,
  onRefresh,
  ...card
}: EventListProps) {
  const refresh = () => {
    tapLightly();
    onRefresh();
  };
  return (
    <FlashList
      CellRendererComponent={ListCell}
      data={rows}
      extraData={[now, type]}
      keyExtractor={(row, index) => (row.kind === 'event' ? row.event.id : `${row.kind}-${index}`)}
      getItemType={({ kind }) => kind}
      ListFooterComponent={isFailed ? <ErrorState isSmall onRetry={retryFailedLoads} /> : null}
      contentContainerStyle={styles.list}
      // Turned off, because the list would otherwise scroll along with an event that changes its position.
      maintainVisibleContentPosition={{ disabled: true }}
      showsVerticalScrollIndicator={false}
      refreshControl={<GoldRefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      renderItem={({ item }) => {
        if (item.kind === 'section_header') return <SectionHeader {...item} />;
        if (item.kind === 'type_filters') return <TypeFilters type={type} onType={onType} />;
        return (
          <View style={styles.card}>
            <RoomEventCard
              event={item.event}
              now={now}
              onPress={card.onOpen}
              onJoin={card.onJoin}
              onToggleSubscribe={card.onToggleSubscribe}
            />
          </View>
        );
      }}
    />
  );
}

function SectionHeader({ section, count }: { section: 'live' | 'upcoming'; count: number }) {
  const { t } = useTranslation('events');
  return (
    <View style={styles.header}>
      {section === 'live' && <View style={styles.dot} />}
      <Text accessibilityRole="header" style={styles.title}>
        {section === 'live' ? t('liveNow') : t('upcoming')}
      </Text>
      {count > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{count}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.md, paddingTop: 6, paddingBottom: 110 },
  card: { paddingBottom: 14 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: 8, paddingBottom: 10 },
  dot: {
    width: 9,
    height: 9,
    borderRadius: 5,
    backgroundColor: hues.red[500],
    boxShadow: '0px 0px 8px rgba(239, 68, 68, 0.9)',
  },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24 },
  badge: {
    minWidth: 22,
    alignItems: 'center',
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: 'rgba(139, 92, 246, 0.35)',
  },
  count: { color: hues.lilac[100], fontSize: 11.5, fontWeight: '800' },
});
