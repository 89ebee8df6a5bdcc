/*
 * Draws the ring that somebody displays on their profile, as a wide golden badge with texts or as
 * the bare artwork. Both variants take the same ring record, pass its icon and animation to
 * `CpRingArt`, and name the ring for screen readers. They keep no state, and what a tap leads to
 * is up to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import type { ShowcasedRing } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { CpRingArt } from '@/ui/identity/cp-link';
import { gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';

interface ShowcasedRingBadgeProps {
  ring: ShowcasedRing;
  /**
   * May be left out, and then a tap on the ring does nothing.
   */
  onPress?: () => void;
  subtitle?: string;
}

/** The ring that a user has chosen for their profile. */
export const ShowcasedRingBadge = ({
  ring,
  onPress,
  subtitle = 'Couple Partner Commitment',
}: ShowcasedRingBadgeProps) => (
  <Pressable
    accessibilityLabel={`Showcased ring ${ring.ringName}`}
    onPress={
      onPress &&
      (() => {
        // This wrapper is made only if the caller gave a handler. Otherwise `Pressable` gets
        // undefined, and there is no vibration either.
        tapLightly();
        onPress();
      })
    }
    style={[styles.card, golden]}
  >
    <CpRingArt iconId={ring.iconUrl} animationId={ring.animationAssetUrl} size={84} />
    <View style={styles.texts}>
      <View style={styles.labelLine}>
        <Icon name="sparkles" size={13} color={colors.accent.gold} />
        <Text style={styles.label}>SHOWCASED RING</Text>
      </View>
      <Text numberOfLines={1} style={styles.name}>
        {ring.ringName}
      </Text>
      <Text numberOfLines={1} style={styles.subtitle}>
        {subtitle}
      </Text>
    </View>
    <Icon name="chevron-forward" size={17} color={colors.accent.gold} />
  </Pressable>
);

/** The ring without texts. No screen shows it yet. */
export const ShowcasedRingMini = ({ ring, onPress }: Pick<ShowcasedRingBadgeProps, 'ring' | 'onPress'>) => (
  <Pressable accessibilityLabel={`Showcased ring ${ring.ringName}`} hitSlop={8} onPress={onPress}>
    <CpRingArt iconId={ring.iconUrl} animationId={ring.animationAssetUrl} size={56} />
  </Pressable>
);

/**
 * Runs from the top left to the bottom right, from gold at 30% through pink at 22% to gold at 10%.
 * All three are translucent, so the background shows through.
 */
const golden = gradient(
  'linear-gradient(135deg, rgba(255, 200, 77, 0.3), rgba(236, 72, 153, 0.22), rgba(255, 200, 77, 0.1))',
);

/**
 * The texts take the width left between the ring, 84 wide, and the arrow. A long name is therefore
 * cut to one line and doesn't push the arrow out.
 */
const styles = StyleSheet.create({
  card: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.gold,
  },
  texts: { flex: 1 },
  labelLine: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { fontSize: 11, lineHeight: 16, fontWeight: '800', letterSpacing: 0.8, color: colors.accent.gold },
  name: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 27, color: colors.text.bright },
  subtitle: { fontSize: 12.5, lineHeight: 18, color: colors.text.pink },
});
