import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, type HexColor, tint } from '@/ui/theme';

interface InfoRowProps {
  icon: IconName;
  title: string;
  detail?: string;
  color?: HexColor;
  /** For screen readers. */
  label: string;
  onPress: () => void;
}

export const InfoRow = ({ icon, title, detail, color = colors.text.link, label, onPress }: InfoRowProps) => (
  <Pressable accessibilityLabel={label} onPress={onPress} style={styles.row}>
    <View style={[styles.circle, { backgroundColor: tint(color, 0.13) }]}>
      <Icon name={icon} size={19} color={color} />
    </View>
    <View style={styles.texts}>
      <Text numberOfLines={1} style={[styles.title, !detail && { color }]}>
        {title}
      </Text>
      {!!detail && (
        <Text numberOfLines={1} style={styles.detail}>
          {detail}
        </Text>
      )}
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: colors.surface.faint,
  },
  circle: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
  texts: { flex: 1 },
  title: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.text.bright },
  detail: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
});
