// A visitor's buttons: follow, send a message, unblock.

import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { setFollowed } from '@/features/social/relations';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { openChat } from '@/lib/navigation';
import { Icon } from '@/ui/icon';
import { diagonal, down, golden, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { ProfileModel } from './use-profile';

/**
 * The keys are the values of `relation`. The sign is only drawn, while screen readers get the text
 * without it.
 */
const LOOKS = {
  friends: { sign: '🤝', text: 'Friends' },
  following: { sign: '✓', text: 'Following' },
  none: { sign: '➕', text: 'Follow' },
};

/** A short message at the top of the profile. */
export interface Notice {
  text: string;
  /** If false, it stays until the next notice, or until the profile closes. */
  disappears: boolean;
}

interface ActionBarProps {
  userId: string;
  name: string;
  /** Null if the person can't be followed. */
  relation: ProfileModel['relation'] | null;
  /**
   * Adds the unblock button. It doesn't affect the follow button, which depends on `relation`
   * alone.
   */
  isBlocked: boolean;
  /**
   * Added to the bar's own lower padding of 12, so 34 gives 46.
   */
  bottom: number;
  onNotice: (notice: Notice) => void;
}

/**
 * Shows one to three buttons that share the width equally. The message button is always there. The
 * bar doesn't keep the relation itself: the look of the follow button changes only when the parent
 * passes a new one.
 */
export function ActionBar({ userId, name, relation, isBlocked, bottom, onNotice }: ActionBarProps) {
  const { t } = useTranslation('profile');
  const { busy: isUnblocking, unblock } = useBlockActions(userId);
  // Takes the wanted state and not a toggle. `onDone` gets the same value back, so the notice fits
  // what was requested even if `relation` has changed by then.
  const { busy, run: change } = useDeed((isFollowed: boolean) => setFollowed(userId, isFollowed), {
    changes: [],
    failure: ['Notice', 'Could not update follow.'],
    onDone: (_, isFollowed) =>
      onNotice({ text: isFollowed ? 'Following ✨' : 'Unfollowed.', disappears: true }),
  });
  // With 'none' it follows and with 'following' it unfollows, both at once. With 'friends' it asks
  // first, because unfollowing also ends the friendship, and nothing is sent unless the user
  // confirms.
  const press = () => {
    if (relation !== 'friends') return void change(relation === 'none');
    AppAlert.alert('Unfollow', `Unfollow ${name}? You will no longer be friends.`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Unfollow', style: 'destructive', onPress: () => void change(false) },
    ]);
  };
  // The notice appears only if `unblock` reports success. It stays in place, unlike the ones about
  // following.
  const liftBlock = async () => {
    if (await unblock()) onNotice({ text: t('chat:unblock_success', { name }), disappears: false });
  };
  // Null if the person can't be followed, which leaves out the button.
  const look = relation && LOOKS[relation];
  return (
    <View style={[styles.bar, dark, { paddingBottom: 12 + bottom }]}>
      {isBlocked && (
        <Pressable
          disabled={isUnblocking}
          onPress={() => void liftBlock()}
          style={[styles.button, styles.muted]}
        >
          <Text numberOfLines={1} style={styles.text}>{`🚫 ${t('chat:unblock_action')}`}</Text>
        </Pressable>
      )}
      {look && (
        <Pressable
          isToggle
          accessibilityLabel={look.text}
          disabled={busy}
          onPress={press}
          style={[styles.button, relation === 'none' ? violet : styles.muted]}
        >
          <Text numberOfLines={1} style={styles.text}>{`${look.sign} ${look.text}`}</Text>
        </Pressable>
      )}
      <Pressable
        accessibilityLabel={t('message')}
        onPress={() => openChat(userId, 'dm')}
        style={[styles.button, golden]}
      >
        <Icon name="chatbubble-ellipses" size={18} color={colors.onGold} />
        <Text numberOfLines={1} style={[styles.text, styles.ink]}>
          {t('message')}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * Starts transparent, so the profile behind the bar fades out instead of ending at a hard edge.
 * The upper padding of 22 leaves room for this above the buttons.
 */
const dark = gradient(down(['rgba(10, 2, 20, 0)', 'rgba(10, 2, 20, 0.9)', '#0a0214']));
const violet = gradient(diagonal([hues.purple[500], hues.violet[600]]));

/**
 * The radius of 25 is half the minimum height of 50, which gives the buttons round ends.
 * `flexShrink` lets a long translation be cut off beside the icon.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    gap: 10,
    paddingTop: 22,
    paddingHorizontal: 16,
  },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    minHeight: 50,
    paddingHorizontal: 8,
    borderRadius: 25,
  },
  muted: { borderWidth: 1, borderColor: colors.border.bright, backgroundColor: '#3a2260' },
  text: { flexShrink: 1, fontSize: 15.5, lineHeight: 23, fontWeight: '800', color: colors.text.bright },
  ink: { color: colors.onGold },
});
