import { useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet } from 'react-native';
import { getVouchers } from '@/features/vip/api';
import { VoucherRow } from '@/features/vip/voucher-row';
import { isCustomIdVoucher, minIdLengthOf } from '@/features/vip/vouchers';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import type { Voucher } from '@/shared/wire/vip';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { colors } from '@/ui/theme';
import { ClaimVipCustomIdModal } from '../claim-vip-custom-id-modal';
import { refreshAfterVoucher, STORE_KEYS } from '../refresh';
import { useVoucher } from '../use-voucher';

const FRESH_MS = 30_000;

export function VoucherList() {
  const [idVoucher, setIdVoucher] = useState<Voucher | null>(null);
  const { busy, redeem } = useVoucher();
  const vouchers = useInfiniteQuery({
    queryKey: STORE_KEYS.voucherPages,
    queryFn: ({ pageParam }) => getVouchers({ cursor: pageParam, limit: 20, state: 'active' }),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursorOf,
    staleTime: FRESH_MS,
  });
  const { data, isPending, isError, refetch, isFetchingNextPage } = vouchers;
  if (isPending) return <ActivityIndicator size="large" color={colors.accent.gold} style={styles.waiting} />;
  if (isError && !data) return <ErrorState onRetry={() => void refetch()} />;

  return (
    <>
      <FlatList
        data={joinPages(data?.pages, ({ id }) => id)}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <VoucherRow
            voucher={item}
            busy={busy}
            onUse={() => (isCustomIdVoucher(item) ? setIdVoucher(item) : redeem(item))}
          />
        )}
        onEndReachedThreshold={0.5}
        onEndReached={() => loadNextPage(vouchers)}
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
        visible={idVoucher !== null}
        minLength={minIdLengthOf(idVoucher)}
        voucherId={idVoucher?.id}
        onSuccess={refreshAfterVoucher}
        onClose={() => setIdVoucher(null)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 90 },
  list: { flex: 1, minHeight: 320 },
  content: { gap: 10, paddingHorizontal: 14, paddingTop: 12, paddingBottom: 24 },
});
