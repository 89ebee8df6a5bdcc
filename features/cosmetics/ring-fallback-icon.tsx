import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

interface RingFallbackIconProps {
  name?: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** Shown for a couple's ring without a picture. */
export const RingFallbackIcon = memo(function RingFallbackIcon({
  name,
  size = 48,
  style,
}: RingFallbackIconProps) {
  const emoji = Math.max(18, Math.round(size * 0.55));
  const nameSize = Math.max(9, Math.round(size * 0.18));
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <Text allowFontScaling={false} style={{ fontSize: emoji, lineHeight: Math.round(emoji * 1.2) }}>
        💍
      </Text>
      {!!name && (
        <Text numberOfLines={1} style={[styles.name, { fontSize: nameSize }]}>
          {name}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', gap: 2 },
  name: { maxWidth: '100%', color: colors.accent.gold, fontWeight: '600', textAlign: 'center' },
});
