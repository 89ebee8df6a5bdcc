/*
 * Draws the row below a post with its like, comment and share buttons. The like state and the
 * counts come from the parent, and each tap is only reported back, so the heart changes its look
 * when new props arrive. The one thing kept here is the number of like taps, which starts the
 * heart's animation.
 */
import { memo, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { springOf } from '@/ui/spring';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/** "1.5k", "2k", "2.5M". Numbers below a thousand are written in full. */
function shortCount(count: number): string {
  // Also keeps zero and negative numbers as they are.
  if (count < 1_000) return String(count);
  const [size, suffix] = count < 1_000_000 ? [1_000, 'k'] : [1_000_000, 'M'];
  // One decimal is kept unless it is zero: 1,500 gives "1.5k", while 2,000 gives "2.0" and then
  // "2k".
  return `${(count / size).toFixed(1).replace(/\.0$/, '')}${suffix}`;
}

/** Makes the heart beat once. Only mounted after a tap, so that long lists stay fast. */
function Beat({ children }: { children: ReactNode }) {
  const isStill = useReducedMotion();
  const scale = useSharedValue(1);
  const beat = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // Runs on mount, which is what makes a new key play the animation again. With reduced motion the
  // scale stays at 1.
  useEffect(() => {
    if (isStill) return;
    scale.set(
      withSequence(
        withTiming(1.35, { duration: 110, easing: Easing.out(Easing.quad) }),
        withSpring(1, springOf(4, 100)),
      ),
    );
  }, [isStill, scale]);
  return <Animated.View style={beat}>{children}</Animated.View>;
}

interface PostActionsProps {
  liked: boolean;
  likeCount: number;
  commentCount: number;
  onToggleLike: () => void;
  onOpenComments: () => void;
  onShare: () => void;
}

export const PostActions = memo(function PostActions({
  liked,
  likeCount,
  commentCount,
  onToggleLike,
  onOpenComments,
  onShare,
}: PostActionsProps) {
  // A counter and not a flag, because it is the key of Beat: the second tap changes the key from 1
  // to 2, so Beat is mounted anew and beats again. At 0 the heart is drawn without any animation
  // hooks.
  const [beats, setBeats] = useState(0);
  // Taking a like back runs through here too, with the same vibration and beat.
  const like = () => {
    tapLightly();
    setBeats((count) => count + 1);
    onToggleLike();
  };
  const heart = (
    <Icon
      name={liked ? 'heart' : 'heart-outline'}
      size={26}
      color={liked ? colors.accent.heart : colors.text.bright}
    />
  );
  return (
    <View style={styles.row}>
      <Pressable
        isToggle
        accessibilityLabel="Like post"
        accessibilityValue={{ text: shortCount(likeCount) }}
        accessibilityState={{ selected: liked }}
        hitSlop={8}
        onPress={like}
        style={styles.button}
      >
        {beats > 0 ? <Beat key={beats}>{heart}</Beat> : heart}
        {likeCount > 0 && <Text style={[styles.count, liked && styles.liked]}>{shortCount(likeCount)}</Text>}
      </Pressable>
      <Pressable
        accessibilityLabel="View comments"
        accessibilityValue={{ text: shortCount(commentCount) }}
        hitSlop={8}
        onPress={onOpenComments}
        style={styles.button}
      >
        <Icon name="chatbubble-outline" size={24} />
        {commentCount > 0 && <Text style={styles.count}>{shortCount(commentCount)}</Text>}
      </Pressable>
      <Pressable accessibilityLabel="Share post" hitSlop={8} onPress={onShare} style={styles.button}>
        <Icon name="paper-plane-outline" size={24} />
      </Pressable>
    </View>
  );
});

/**
 * The minimum height keeps the buttons equally high whether or not a count stands beside the icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 18, paddingHorizontal: 14, paddingVertical: 8 },
  button: { flexDirection: 'row', alignItems: 'center', gap: 7, minHeight: 36 },
  count: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.pale },
  liked: { color: colors.accent.heart },
});
