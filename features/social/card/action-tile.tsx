import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

export interface ActionTileProps {
  icon: IconName;
  /** In the form "#rrggbb". */
  color: string;
  label: string;
  /** The visible text, if it is shorter than the label. */
  displayLabel?: string;
  onPress: () => unknown;
  active?: boolean;
  primary?: boolean;
}

/** A round button for one action. */
export const ActionTile = memo(function ActionTile({
  icon,
  color,
  label,
  displayLabel = label,
  onPress,
  active = false,
  primary = false,
}: ActionTileProps) {
  const look = primary
    ? golden
    : { backgroundColor: color + (active ? '4D' : '24'), borderColor: color + (active ? 'B3' : '59') };
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={4}
      onPress={() => void onPress()}
      style={styles.tile}
      pressedOpacity={0.85}
      pressedScale={0.92}
    >
      <View style={[styles.circle, primary && styles.large, look]}>
        <Icon name={icon} size={primary ? 24 : 22} color={primary ? colors.onGold : color} />
      </View>
      <Text numberOfLines={1} style={[styles.label, primary && styles.goldenLabel]}>
        {displayLabel}
      </Text>
    </Pressable>
  );
});

const golden = {
  ...gradient(diagonal(['#ffe27a', hues.gold[800], '#f08a00'])),
  borderColor: hues.gold[200],
  boxShadow: '0px 3px 14px rgba(255, 179, 0, 0.45)',
};

const styles = StyleSheet.create({
  tile: { minWidth: 50, minHeight: 64, alignItems: 'center', gap: 4 },
  circle: {
    width: 50,
    height: 50,
    borderRadius: 25,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  large: { width: 56, height: 56, borderRadius: 28 },
  label: { maxWidth: 62, fontSize: 11, lineHeight: 16, color: hues.lilac[200] },
  goldenLabel: { color: hues.gold.pure, fontWeight: '700' },
});
