/*
 * Draws one friend with their presence and a button to invite them into the room. The row keeps no
 * state: the parent passes in how far the invitation has got and handles `onInvite`. That state
 * decides both the line below the name, which is the presence or an error, and the right side,
 * which is the button, a spinner or a check mark. For a friend who is already here the right side
 * stays empty.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Friend } from '@/features/friends/api';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * 'sending' disables the button and shows the spinner, and 'sent' replaces the button with a check
 * mark. An error takes the place of the presence line but leaves the button enabled, so the user
 * can try again.
 */
export type InviteState = 'sending' | 'sent' | { error: string };

interface FriendRowProps {
  friend: Friend;
  /** The friend is already in this room. */
  isHere: boolean;
  /**
   * Left out until an invitation is made. Don't pass null for this: `typeof null` is 'object' too,
   * so the row would try to read `error` from it.
   */
  invite?: InviteState;
  onInvite: () => void;
}

/**
 * `isHere` changes the text only for the status 'in-room'. A friend with `isHere` set whose status
 * is 'online' is still shown as online, without a button. The texts are translation keys, and `as
 * const` keeps their literal types for `t`.
 */
function presenceOf({ status }: Friend, isHere: boolean) {
  if (status === 'in-room')
    return { color: hues.purple[500], text: isHere ? 'inThisRoom' : 'inARoom' } as const;
  if (status === 'online') return { color: colors.status.success, text: 'online' } as const;
  // Catches every other status, a missing one included.
  return { color: '#7d7596', text: 'offline' } as const;
}

export function FriendRow({ friend, isHere, invite, onInvite }: FriendRowProps) {
  const { t } = useTranslation('rooms');
  const { userId, username, displayName, avatarUrl, avatarFrame } = friend;
  // An empty display name also falls back to the username. The result labels the avatar and the
  // button as well, so a screen reader hears who would be invited.
  const name = displayName || username;
  const { color, text } = presenceOf(friend, isHere);
  const isSending = invite === 'sending';
  return (
    <View style={styles.row}>
      <Avatar
        size={42}
        uri={avatarUrl}
        avatarFrame={avatarFrame}
        userId={userId}
        label={name}
        animated={false}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {typeof invite === 'object' ? (
          <Text numberOfLines={2} accessibilityLiveRegion="polite" style={styles.error}>
            {invite.error}
          </Text>
        ) : (
          <View style={styles.presence}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Text numberOfLines={1} style={styles.status}>
              {t(text)}
            </Text>
          </View>
        )}
      </View>
      {isHere ? null : invite === 'sent' ? (
        <View style={styles.sent}>
          <Icon name="checkmark" size={14} color={colors.status.success} />
          <Text style={styles.sentText}>{t('invited')}</Text>
        </View>
      ) : (
        <Pressable
          accessibilityLabel={`${t('invite')} ${name}`}
          accessibilityState={{ disabled: isSending, busy: isSending }}
          disabled={isSending}
          hitSlop={6}
          onPress={onInvite}
          style={styles.button}
        >
          {isSending ? (
            <ActivityIndicator size="small" color={hues.brown[800]} />
          ) : (
            <Text style={styles.buttonText}>{t('invite')}</Text>
          )}
        </Pressable>
      )}
    </View>
  );
}

/**
 * `texts` takes the free width, so a long name is cut off instead of pushing the button out. The
 * `minWidth` of the button keeps it from collapsing when the spinner replaces the label.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
  presence: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  status: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  error: { fontSize: 12.5, lineHeight: 17, color: '#ff8c9c' },
  button: {
    minWidth: 76,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: colors.accent.gold,
  },
  buttonText: { fontSize: 13.5, lineHeight: 19, fontWeight: '800', color: hues.brown[800] },
  sent: { flexDirection: 'row', alignItems: 'center', gap: 5, paddingHorizontal: 8 },
  sentText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.status.success },
});
