import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { tapFirmly } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface SwitchCardProps {
  /** An icon in a circle. Without one, a dot shows whether the switch is on. */
  icon?: IconName;
  title: string;
  hint: string;
  /** The switch's label for screen readers. By default it is the title. */
  label?: string;
  value: boolean;
  tint?: string;
  /** The colour of the dot, if it isn't `tint`. */
  dotTint?: string;
  onChange: (value: boolean) => void;
}

const OFF = hues.slate[500];

/** A switch with a title and an explanation. */
export function SwitchCard(props: SwitchCardProps) {
  const {
    icon,
    title,
    hint,
    label = title,
    value,
    tint = hues.purple[500],
    dotTint = tint,
    onChange,
  } = props;
  const change = (isOn: boolean) => {
    tapFirmly();
    onChange(isOn);
  };
  const sign: ReactNode = icon ? (
    <View style={[styles.disc, { backgroundColor: value ? `${tint}40` : 'rgba(255, 255, 255, 0.08)' }]}>
      <Icon name={icon} size={21} color={value ? hues.white : hues.lilac[700]} />
    </View>
  ) : (
    <View style={[styles.dot, { backgroundColor: value ? dotTint : OFF }]} />
  );
  return (
    <View style={[styles.card, value && { borderColor: `${tint}80`, backgroundColor: `${tint}24` }]}>
      {sign}
      <View style={styles.texts}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={icon ? 2 : undefined} style={styles.hint}>
          {hint}
        </Text>
      </View>
      <Switch
        accessibilityLabel={label}
        value={value}
        onValueChange={change}
        trackColor={{ false: '#3b2d5c', true: tint }}
        thumbColor={value ? hues.white : hues.lilac[700]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 68,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  disc: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 21 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  texts: { flex: 1, gap: 1 },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: hues.white },
  hint: { fontSize: 12, lineHeight: 17, color: '#b3a8cf' },
});
