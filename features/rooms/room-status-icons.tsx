import { StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { ZefaTokens } from '@/ui/theme';

interface RoomStatusIconsProps {
  /** The room is pinned to the top of its list for a while. */
  pinned?: boolean;
  /** The room has the elite tag, a reward for launching a large rocket. */
  elite?: boolean;
  /** The diameter of an icon. */
  size?: number;
  direction?: 'row' | 'column';
}

export function RoomStatusIcons({ pinned, elite, size = 16, direction = 'row' }: RoomStatusIconsProps) {
  if (!pinned && !elite) return null;
  const disc = [styles.disc, { width: size, height: size, borderRadius: size / 2 }];
  const glyph = size * 0.62;
  return (
    <View style={{ flexDirection: direction, gap: 3 }}>
      {pinned && (
        <View accessible accessibilityLabel="Pinned" style={disc}>
          <Text allowFontScaling={false} style={{ fontSize: glyph, lineHeight: size - 2 }}>
            📌
          </Text>
        </View>
      )}
      {elite && (
        <View accessible accessibilityLabel="Elite" style={[disc, styles.elite]}>
          <Icon name="diamond" size={size * 0.56} color={ZefaTokens.colors.gold} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(10, 7, 20, 0.72)',
    borderWidth: 0.75,
    borderColor: 'rgba(255, 255, 255, 0.45)',
  },
  elite: { borderColor: ZefaTokens.colors.gold },
});
