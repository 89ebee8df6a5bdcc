// Shown while the feed loads, if it is empty, and if loading fails.

import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { FeedTab } from '@/features/social/api';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Skeleton, SkeletonCircle } from '@/ui/primitives/skeleton';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * Takes no props, so with `memo` a render of the parent doesn't render it again.
 */
export const PostSkeleton = memo(function PostSkeleton() {
  // Imitates a post, with an author's row, two lines of text and a picture, so that less seems to
  // move when the real ones arrive.
  return (
    <View style={styles.skeleton}>
      <View style={styles.author}>
        <SkeletonCircle size={44} />
        <View style={styles.lines}>
          <Skeleton width="45%" height={13} />
          <Skeleton width="25%" height={10} />
        </View>
      </View>
      <Skeleton height={13} />
      <Skeleton width="70%" height={13} />
      <Skeleton height={180} borderRadius={18} />
    </View>
  );
});

/**
 * The `Record` type demands an entry for each `FeedTab`, so a new tab doesn't compile without its
 * texts. The tuple's order must match the destructuring in `EmptyFeed`.
 */
const EMPTY: Record<FeedTab, [emoji: string, title: string, text: string]> = {
  trending: [
    '✨',
    'No Trending Moments Yet',
    'Be the first star to share photos or thoughts with the Tavrio community!',
  ],
  following: [
    '👥',
    'No Posts from Following',
    'Follow creators in voice party rooms to see their latest updates here.',
  ],
  friends: [
    '💖',
    "No Friends' Posts Yet",
    'Connect with friends to see their private and public shared moments.',
  ],
};

/**
 * The message depends on the tab, while the button is the same everywhere and leaves it to the
 * parent what `onCreate` opens.
 */
export function EmptyFeed({ tab, onCreate }: { tab: FeedTab; onCreate: () => void }) {
  const { t } = useTranslation('friends');
  const [emoji, title, text] = EMPTY[tab];
  return (
    <StateBlock icon={emoji} title={title} text={text} style={styles.empty}>
      <Pressable onPress={onCreate} style={[styles.share, golden]}>
        <Icon name="camera" size={19} color={colors.onGold} />
        <Text style={styles.shareText}>{`+ ${t('shareAMoment')}`}</Text>
      </Pressable>
    </StateBlock>
  );
}

/**
 * Holds just the fill. The shape comes from `styles.share`, so other buttons can use the same gold
 * with a shape of their own.
 */
export const golden = gradient(diagonal([hues.gold[500], '#ffab2e', '#ff8a3d']));

/**
 * On wide screens the skeleton stops at 600 and is centred. The button's radius of 23 is half its
 * minimum height of 46, which gives it round ends.
 */
const styles = StyleSheet.create({
  skeleton: { width: '100%', maxWidth: 600, alignSelf: 'center', gap: 12, padding: 14, marginBottom: 14 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  // So little padding that the floating button doesn't cover the one in this block on short phones.
  empty: { paddingTop: 4 },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: 22,
    borderRadius: 23,
  },
  shareText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.onGold },
});
