/*
 * Shows a card that grows and fades in when it mounts, naming the milestone and the number of
 * rains. An effect sets the targets of two shared values, and the animated style reads them while
 * they move. The card has no timer and no way to close, so its parent decides how long it stays.
 */
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { AssetImage } from '@/ui/media/asset-image';
import { springOf } from '@/ui/spring';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface LaunchCardProps {
  /**
   * The full amount, not millions: 60,000,000 is shown as "60M", and 2,500,000 is rounded to "3M".
   */
  milestone: number;
  totalRains: number;
}

/** Announces the rain. */
export function LaunchCard({ milestone, totalRains }: LaunchCardProps) {
  const { width } = useWindowDimensions();
  const scale = useSharedValue(0.5);
  const opacity = useSharedValue(0);
  // Runs once per mount, as shared values keep their identity. New props change the texts without
  // playing the entrance again.
  useEffect(() => {
    scale.set(withSpring(1, springOf(6)));
    opacity.set(withTiming(1, { duration: 350 }));
  }, [scale, opacity]);
  const grown = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));
  // In a window 400 wide the card takes 352 and the picture 312, which leaves 20 on each side for
  // padding and border.
  return (
    <Animated.View style={[styles.card, { width: width * 0.88 }, grown]}>
      <Text accessibilityRole="header" style={styles.title}>
        🚀 SUPER ROCKET DROP
      </Text>
      <Text style={styles.milestone}>{`${Math.round(milestone / 1_000_000)}M Milestone Activated!`}</Text>
      <AssetImage
        uri="rocket/banner_super_rocket_shuttle_wide"
        width={width * 0.78}
        height={130}
        animated={false}
        resizeMode="cover"
        style={styles.art}
      />
      <Text style={styles.rains}>{`${totalRains}x Lucky Pockets Rain Falling Just For You!`}</Text>
      <Text style={styles.hint}>Tap falling pockets to grab real gold coins!</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 20,
    borderRadius: 28,
    borderWidth: 1.5,
    borderColor: hues.gold[600],
    backgroundColor: '#2b0f5c',
    boxShadow: '0px 0px 44px rgba(255, 211, 78, 0.45)',
  },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 22, lineHeight: 32, color: hues.white },
  milestone: { fontSize: 15, fontWeight: '800', color: hues.gold[400] },
  art: { borderRadius: 18, overflow: 'hidden' },
  rains: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white, textAlign: 'center' },
  hint: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[300], textAlign: 'center' },
});
