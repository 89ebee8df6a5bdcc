// Lets the user choose who gets the ring: their partner or a close friend.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { getCpProfileStatus, listIntimacyFriends } from '@/features/social/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { failureText } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { CpRing } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { useBottomInset } from '@/ui/safe-insets';
import { VioletSheet } from '@/ui/sheets/violet-sheet';
import { Text } from '@/ui/text';
import { colors, hues, spacing } from '@/ui/theme';
import { Price, Purse } from './parts/price';
import { friendsForRing, giveRing, type RingFriend } from './rings/giving';
import { RingPicture } from './rings/ring-picture';

interface GiftRingRecipientModalProps {
  visible: boolean;
  onClose: () => void;
  ring?: CpRing | null;
  onSuccess?: (ring: CpRing, recipient: string) => void;
}

export const GiftRingRecipientModal = ({ visible, ring, ...props }: GiftRingRecipientModalProps) =>
  visible && ring ? <Recipients ring={ring} {...props} /> : null;

const NOBODY: readonly never[] = [];

interface RecipientsProps extends Omit<GiftRingRecipientModalProps, 'visible'> {
  ring: CpRing;
}

function Recipients({ ring, onSuccess, ...props }: RecipientsProps) {
  const close = useCloseIfMounted(props.onClose);
  const { height } = useWindowDimensions();
  const paddingBottom = useBottomInset(spacing.xl);
  const userId = useAuthStore((s) => s.userId);
  const { superCoins } = useWallet();
  const [error, setError] = useState('');
  const friends = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.intimateFriends,
    queryFn: listIntimacyFriends,
  });
  const { data: bond } = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.couple(userId),
    queryFn: () => getCpProfileStatus(userId ?? ''),
    enabled: userId !== null,
  });
  const price = ring.coinCost ?? 0;
  // If the balance is unknown, the server decides.
  const isShort = (superCoins ?? price) < price;

  const send = async ({ id, name }: RingFriend) => {
    setError('');
    try {
      await giveRing(ring, id);
    } catch (reason) {
      return setError(failureText(reason, 'Failed to gift ring.'));
    }
    onSuccess?.(ring, name);
    close();
  };

  return (
    <VioletSheet
      onClose={close}
      title="💍 Gift Ring"
      subtitle="Select a friend from your intimacy list to receive this ring"
      closeLabel="Close"
      backdropLabel="Close ring gifting"
      animationType="slide"
      gradient={['#4a1547', '#1b0a35', '#120726']}
      maxHeight="85%"
    >
      <View style={[styles.body, { height: Math.max(360, height * 0.85 - 90) }]}>
        <View style={styles.ring}>
          <View style={styles.picture}>
            <RingPicture ring={ring} size={44} />
          </View>
          <View style={styles.grow}>
            <Text numberOfLines={1} style={styles.ringName}>
              {ring.name}
            </Text>
            <Price type="superCoins" amount={price} unit="SC" />
          </View>
          <View style={styles.balance}>
            <Text style={styles.small}>Your Balance</Text>
            <Purse
              type="superCoins"
              unit="SC"
              size={12}
              color={isShort ? colors.status.danger : colors.status.success}
            />
          </View>
        </View>
        {!!error && (
          <Text accessibilityRole="alert" style={styles.error}>
            {`⚠️ ${error}`}
          </Text>
        )}
        <View style={styles.listHeader}>
          <Text style={styles.heading}>Intimacy Friends</Text>
          <Text style={styles.small}>Sorted by intimacy • CP first</Text>
        </View>
        {friends.isPending ? (
          <View style={styles.waiting}>
            <ActivityIndicator size="large" color={colors.accent.gold} />
            <Text style={styles.small}>Loading intimacy list...</Text>
          </View>
        ) : (
          <FlatList
            data={friendsForRing(friends.data ?? NOBODY, bond?.partner?.userId)}
            keyExtractor={({ id, username }) => id || username || ''}
            renderItem={({ item }) => <FriendRow friend={item} isShort={isShort} onSend={send} />}
            ListEmptyComponent={
              friends.isLoadingError ? (
                <ErrorState onRetry={() => void friends.refetch()} />
              ) : (
                <EmptyState
                  icon="💖"
                  title="No Intimacy Friends Found"
                  description="Exchange gifts in rooms and chats to earn Intimacy XP with your friends, then you can gift them rings!"
                />
              )
            }
            showsVerticalScrollIndicator={false}
            style={styles.grow}
            contentContainerStyle={{ gap: 8, paddingBottom }}
          />
        )}
      </View>
    </VioletSheet>
  );
}

interface FriendRowProps {
  friend: RingFriend;
  isShort: boolean;
  onSend: (friend: RingFriend) => Promise<void>;
}

function FriendRow({ friend, isShort, onSend }: FriendRowProps) {
  const { busy, run } = useOneAtATime();
  const { name, avatarUrl, avatarFrame, isPartner, level, intimacyXp } = friend;
  return (
    <View style={[styles.friend, isPartner && styles.partner]}>
      <Avatar uri={avatarUrl} label={name} size={44} avatarFrame={avatarFrame} animated={false} />
      <View style={styles.grow}>
        <View style={styles.nameRow}>
          <Text numberOfLines={1} style={styles.friendName}>
            {name}
          </Text>
          {isPartner && (
            <View style={styles.badge}>
              <Text style={styles.badgeText}>💍 CP Partner</Text>
            </View>
          )}
        </View>
        <Text numberOfLines={1} style={styles.small}>
          {`🤝 Lv.${level}   💖 ${formatNumber(intimacyXp)} XP`}
        </Text>
      </View>
      <Pressable
        accessibilityLabel={`Send Ring: ${name}`}
        accessibilityState={{ disabled: isShort || busy, busy }}
        disabled={isShort || busy || !friend.id}
        onPress={() => void run(() => onSend(friend))}
        style={styles.send}
      >
        {busy ? (
          <ActivityIndicator size="small" color={hues.white} />
        ) : (
          <Text style={styles.sendText}>Send Ring</Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { flexShrink: 1, paddingHorizontal: 14, gap: 10 },
  grow: { flex: 1 },
  ring: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 130, 185, 0.4)',
    backgroundColor: 'rgba(255, 90, 160, 0.1)',
  },
  picture: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  ringName: { fontSize: 16, fontWeight: '800', color: hues.white },
  balance: { alignItems: 'flex-end', gap: 2 },
  small: { fontSize: 12, color: '#c9b8dc' },
  error: {
    padding: 10,
    borderRadius: 12,
    fontSize: 13,
    color: '#ffd0d0',
    backgroundColor: 'rgba(255, 77, 77, 0.18)',
  },
  listHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  heading: { fontSize: 15, fontWeight: '800', color: hues.white },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
  friend: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 18,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  partner: { backgroundColor: 'rgba(244, 63, 120, 0.2)' },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  friendName: { flexShrink: 1, fontSize: 14, fontWeight: '700', color: hues.white },
  badge: { paddingHorizontal: 7, paddingVertical: 2, borderRadius: 9, backgroundColor: '#ec3f8c' },
  badgeText: { fontSize: 10, fontWeight: '800', color: hues.white },
  send: {
    minWidth: 84,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: '#ec3f8c',
  },
  sendText: { fontSize: 12, fontWeight: '800', color: hues.white },
});
