/*
 * Draws the top bar of the membership screen, with the title between the back button and the two
 * buttons for help and top-up. It has no state of its own: the parent's callbacks decide what a
 * press does.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { useTopInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { goldFill } from '../standing/looks';

interface CenterHeaderProps {
  title: string;
  onBack: () => void;
  onHelp: () => void;
  /**
   * AristocracyLayout passes `openPurchase` here, so this button starts with the membership
   * purchase, not with the coin shop.
   */
  onTopUp: () => void;
}

export function CenterHeader({ title, onBack, onHelp, onTopUp }: CenterHeaderProps) {
  const styles = stylesFor(useScale().scale);
  // The screen switches off the container's own top inset, so the header has to keep clear of the
  // status bar itself.
  const paddingTop = useTopInset(spacing.sm);
  return (
    <View style={[styles.header, { paddingTop }]}>
      <BackButton label="Back" onPress={onBack} />
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <InfoIconButton accessibilityLabel="Help" onPress={onHelp} />
      <Pressable
        accessibilityLabel="Top Up"
        hitSlop={8}
        onPress={onTopUp}
        style={[styles.round, styles.gold, goldFill]}
      >
        <Icon name="flash" size={19} color={colors.onGold} />
      </Pressable>
    </View>
  );
}

/**
 * The round button has fixed sizes: its radius of 18 is half of 36, so the two must change
 * together. The title's line height is derived from its font size, 28 giving 40.6, and its `flex:
 * 1` pushes the buttons to the edge.
 */
const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: 16,
      paddingBottom: px(12),
    },
    round: {
      width: 36,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 18,
    },
    gold: { boxShadow: '0px 2px 12px rgba(255, 190, 40, 0.55)' },
    title: {
      flex: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: font(28, 20),
      lineHeight: font(28, 20) * 1.45,
      color: hues.white,
    },
  }),
);
