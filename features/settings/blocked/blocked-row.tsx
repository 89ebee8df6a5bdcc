/*
 * Shows one blocked user with a way to the profile and a button to unblock. The user's id ties the
 * parts together: it decides whether there is a profile to open and selects whom useBlockActions
 * acts on. The row doesn't remove itself after unblocking but is drawn for as long as the parent
 * lists the user.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { BlockedUser } from '@/features/friends/api';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { isAnonymousId } from '@/shared/anonymous-id';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

export function BlockedRow({ user }: { user: BlockedUser }) {
  const { t } = useTranslation('chat');
  const { busy, unblock } = useBlockActions(user.userId);
  // With || empty strings are skipped too, so the label for screen readers is never blank.
  const name = user.displayName || user.username || 'User';
  // An anonymous id has no profile to open. The row then gets no press handler and hides the
  // username.
  const hasProfile = !isAnonymousId(user.userId);

  // The two buttons are siblings, so a tap on unblock doesn't open the profile. While busy, the
  // button is disabled and a spinner takes the place of its text, and the minimum width of 84
  // limits how far it can shrink.
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityLabel={name}
        onPress={
          hasProfile ? () => router.push({ pathname: '/user/[id]', params: { id: user.userId } }) : undefined
        }
        style={styles.person}
      >
        <Avatar
          size={44}
          uri={user.avatarUrl}
          label={name}
          avatarFrame={user.avatarFrame}
          userId={user.userId}
        />
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {hasProfile && user.username ? (
            <Text numberOfLines={1} style={styles.username}>
              @{user.username}
            </Text>
          ) : null}
        </View>
      </Pressable>
      <Pressable
        accessibilityLabel={`${t('unblock_action')} ${name}`}
        accessibilityState={{ disabled: busy, busy }}
        disabled={busy}
        hitSlop={6}
        onPress={unblock}
        style={styles.unblock}
      >
        {busy ? (
          <ActivityIndicator size="small" color={colors.accent.gold} />
        ) : (
          <Text style={styles.unblockText}>{t('unblock_action')}</Text>
        )}
      </Pressable>
    </View>
  );
}

/**
 * The person takes all the width that the button leaves, so long names are cut to one line. The
 * button's minimum height of 36 grows to 48 for touches with its hitSlop of 6 on each side.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingEnd: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.2)',
    backgroundColor: 'rgba(46, 20, 88, 0.5)',
  },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 14, padding: 12 },
  words: { flex: 1 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.text.primary },
  username: { fontSize: 12, lineHeight: 17, color: ZefaTokens.colors.textMuted },
  unblock: {
    minWidth: 84,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  unblockText: { fontSize: 13, fontWeight: '700', color: colors.accent.gold },
});
