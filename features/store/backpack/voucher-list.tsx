import { useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, FlatList, Pressable, StyleSheet, View } from 'react-native';
import { getVouchers } from '@/features/vip/api';
import { isCustomIdVoucher, shortestIdOf, voucherLabel } from '@/features/vip/vouchers';
import type { Voucher } from '@/shared/wire/vip';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { ClaimVipCustomIdModal } from '../claim-vip-custom-id-modal';
import { refreshAfterVoucher } from '../refresh';
import { useVoucher } from '../use-voucher';

const FRESH_MS = 30_000;

export function VoucherList() {
  const [idVoucher, setIdVoucher] = useState<Voucher | null>(null);
  const { busy, redeem } = useVoucher();
  const { data, isPending, isError, refetch, hasNextPage, isFetchingNextPage, fetchNextPage } =
    useInfiniteQuery({
      queryKey: ['vouchers-backpack'],
      queryFn: ({ pageParam }) => getVouchers({ cursor: pageParam, limit: 20, state: 'active' }),
      initialPageParam: undefined as string | undefined,
      getNextPageParam: ({ nextCursor }) => nextCursor || undefined,
      staleTime: FRESH_MS,
    });
  if (isPending) return <ActivityIndicator size="large" color={colors.accent.gold} style={styles.waiting} />;
  if (isError && !data) return <ErrorState onRetry={() => void refetch()} />;

  return (
    <>
      <FlatList
        data={data?.pages.flatMap(({ items }) => items)}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <VoucherRow
            voucher={item}
            busy={busy}
            onUse={() => (isCustomIdVoucher(item) ? setIdVoucher(item) : redeem(item))}
          />
        )}
        onEndReachedThreshold={0.5}
        onEndReached={() => {
          if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
        }}
        ListEmptyComponent={
          <EmptyState
            icon="🎁"
            title="No active items"
            description="Earn Custom ID items and privilege trial cards from Level Progression, Aristocracy, or Noble SVIP."
          />
        }
        ListFooterComponent={isFetchingNextPage ? <ActivityIndicator color={colors.accent.gold} /> : null}
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
      <ClaimVipCustomIdModal
        key={idVoucher?.id}
        visible={idVoucher !== null}
        minLength={shortestIdOf(idVoucher)}
        voucherId={idVoucher?.id}
        onSuccess={refreshAfterVoucher}
        onClose={() => setIdVoucher(null)}
      />
    </>
  );
}

interface VoucherRowProps {
  voucher: Voucher;
  busy: boolean;
  onUse: () => void;
}

function VoucherRow({ voucher, busy, onUse }: VoucherRowProps) {
  const { icon, title, detail, expiry } = voucherLabel(voucher);
  return (
    <View style={styles.row}>
      <View style={styles.disc}>
        <Icon name={icon} size={22} color={colors.accent.gold} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {detail}
        </Text>
        {!!expiry && <Text style={styles.expiry}>{expiry}</Text>}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Use ${title}`}
        accessibilityState={{ disabled: busy }}
        disabled={busy}
        onPress={onUse}
        style={({ pressed }) => [styles.use, (pressed || busy) && styles.dimmed]}
      >
        <Text style={styles.useText}>Use</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 90 },
  list: { flex: 1, minHeight: 320 },
  content: { gap: 10, paddingHorizontal: 14, paddingTop: 12, paddingBottom: 24 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  disc: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
  },
  texts: { flex: 1, gap: 1 },
  title: { fontSize: 14, fontWeight: '800', color: '#ffffff' },
  detail: { fontSize: 12, color: '#d9cff2' },
  expiry: { fontSize: 11, color: '#ffb86b' },
  use: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 18,
    backgroundColor: colors.accent.gold,
  },
  dimmed: { opacity: 0.5 },
  useText: { fontSize: 13, fontWeight: '800', color: '#3a2400' },
});
