// All kinds of gifts that a user has received.

import { useQuery } from '@tanstack/react-query';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getGiftWallSummary, getUserGiftWall, listGiftCatalog } from '@/features/gifts/api';
import { formatKnown } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { GiftWallEntry } from '@/shared/wire/gift';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { TrophyGiftWallSheet } from './trophy-gift-wall-sheet';
import { GiftPicture, lookOf } from './wall/gift-looks';

const MINUTE_MS = 60_000;

export const TrophyGiftWallView = memo(function TrophyGiftWallView({ userId }: { userId: string }) {
  const { t } = useTranslation('profile');
  const bottom = useBottomInset();
  const [view, setView] = useState<'wall' | 'collection'>('wall');
  const [selected, setSelected] = useState<GiftWallEntry | null>(null);
  const enabled = userId !== '';
  const wall = useQuery({
    queryKey: APP_QUERY_KEYS.user.giftWall(userId),
    queryFn: () => getUserGiftWall(userId),
    staleTime: MINUTE_MS,
    enabled,
  });
  const { data: summary } = useQuery({
    queryKey: APP_QUERY_KEYS.user.giftWall(userId, 'summary'),
    queryFn: () => getGiftWallSummary(userId),
    staleTime: 5 * MINUTE_MS,
    enabled,
  });
  const { data: catalog } = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.gifts,
    queryFn: () => listGiftCatalog(),
    staleTime: 10 * MINUTE_MS,
  });
  const collected = summary?.collected ?? wall.data?.length;
  const total = summary?.catalogTotal || catalog?.length;
  const progress = { collected: formatKnown(collected), total: formatKnown(total) };
  const isCollection = view === 'collection';
  const tabs = [
    { key: 'wall', label: `${t('trophyGiftWall')} (${progress.collected})` },
    { key: 'collection', label: `${t('viewCollection')} (${progress.collected}/${progress.total})` },
  ] as const;

  return (
    <View style={[styles.card, { paddingBottom: Math.max(16, bottom + 8) }]}>
      <View style={styles.head}>
        <View style={styles.grow}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {`🎁 ${t('trophyGiftWall')}`}
          </Text>
          <Text style={styles.note}>{t('collectedOutOf', progress)}</Text>
        </View>
        <Text style={styles.value}>{`💎 ${formatKnown(summary && (summary.totalValue ?? 0))}`}</Text>
      </View>
      <Tabs tabs={tabs} activeKey={view} onSelect={setView} />
      <Loaded of={wall} waiting={<Text style={styles.empty}>...</Text>}>
        {(gifts) =>
          gifts.length > 0 ? (
            <>
              {isCollection && (
                <Text style={styles.note}>{`${progress.collected} of ${progress.total} collected`}</Text>
              )}
              <View style={styles.grid}>
                {gifts.map((gift) => (
                  <GiftCard
                    key={gift.giftId}
                    gift={gift}
                    label={(isCollection && gift.name) || `×${gift.count}`}
                    onPress={() => setSelected(gift)}
                  />
                ))}
              </View>
            </>
          ) : isCollection ? (
            <StateBlock
              icon={<Icon name="trophy-outline" size={30} color={colors.accent.gold} />}
              title={t('emptyGiftCollection')}
              text={t('emptyGiftCollectionHint')}
            />
          ) : (
            <Text style={styles.empty}>{t('emptyGiftCollection')}</Text>
          )
        }
      </Loaded>
      <TrophyGiftWallSheet
        visible={selected !== null}
        gift={selected}
        profileUserId={userId}
        onClose={() => setSelected(null)}
      />
    </View>
  );
});

function GiftCard({ gift, label, onPress }: { gift: GiftWallEntry; label: string; onPress: () => void }) {
  const { t } = useTranslation('profile');
  const { textKey, borderColors, badgeBg, badgeTextColor } = lookOf(gift);
  return (
    <Pressable
      accessibilityLabel={`${gift.name} ×${gift.count}`}
      onPress={onPress}
      style={[styles.gift, { borderColor: borderColors[0] }]}
    >
      <Text numberOfLines={1} style={[styles.pill, { color: badgeTextColor, backgroundColor: badgeBg }]}>
        {t(textKey)}
      </Text>
      <GiftPicture gift={gift} size={50} />
      <Text numberOfLines={1} style={styles.giftLabel}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 14,
    padding: 16,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.violet,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  grow: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27, color: colors.text.bright },
  note: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
  value: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 99,
    fontSize: 13,
    lineHeight: 19,
    fontWeight: '800',
    color: '#a5f3fc',
    backgroundColor: 'rgba(6, 182, 212, 0.18)',
    overflow: 'hidden',
  },
  empty: { paddingVertical: 34, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.text.quiet },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  gift: {
    width: '22%',
    flexGrow: 1,
    maxWidth: '23.2%',
    aspectRatio: 0.85,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingTop: 10,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: colors.surface.sunken,
  },
  pill: {
    position: 'absolute',
    top: -1,
    start: -1,
    maxWidth: '92%',
    paddingHorizontal: 6,
    borderTopStartRadius: 14,
    borderBottomEndRadius: 9,
    fontSize: 9,
    lineHeight: 14,
    fontWeight: '800',
    overflow: 'hidden',
  },
  giftLabel: {
    maxWidth: '100%',
    paddingHorizontal: 4,
    fontSize: 11.5,
    lineHeight: 16,
    fontWeight: '700',
    color: colors.text.pale,
  },
});
