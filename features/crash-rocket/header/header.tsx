import { StyleSheet, View } from 'react-native';
import type { CanvasLayout } from '@/features/minigames/round-game-parts';
import { formatKnown } from '@/lib/formatters';
import { Icon, type IconName } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

export type HeaderSheet = 'history' | 'leaderboard' | 'rules';

interface TopIconProps {
  left: number;
  name: IconName;
  label: string;
  onPress?: () => void;
  u: CanvasLayout['u'];
}

const TopIcon = ({ left, name, label, onPress, u }: TopIconProps) => (
  <Pressable
    accessibilityLabel={label}
    disabled={!onPress}
    hitSlop={hitSlopFor(u(38))}
    onPress={onPress}
    style={({ pressed }) => [
      styles.icon,
      { left: u(left), top: u(18), width: u(38), height: u(38), borderRadius: u(19) },
      pressed && styles.pressed,
    ]}
  >
    <Icon name={name} size={u(20)} />
  </Pressable>
);

interface HeaderProps {
  layout: CanvasLayout;
  pool: number | null;
  soundEnabled: boolean;
  onToggleSound: () => void;
  onOpen: (sheet: HeaderSheet) => void;
  onClose: () => void;
}

export function Header({ layout, pool, soundEnabled, onToggleSound, onOpen, onClose }: HeaderProps) {
  const { u, modalScale } = layout;
  const scaled = stylesFor(modalScale);
  return (
    <>
      <View style={scaled.middle}>
        <Text allowFontScaling={false} accessibilityRole="header" style={scaled.title}>
          ZEVUV UDORIV
        </Text>
        <View style={scaled.pill}>
          <Text allowFontScaling={false} style={scaled.pool}>
            {`POOL: ${formatKnown(pool)}`}
          </Text>
        </View>
      </View>
      <TopIcon u={u} left={28} name="time" label="My last 10 bets" onPress={() => onOpen('history')} />
      <TopIcon
        u={u}
        left={84}
        name={soundEnabled ? 'volume-high' : 'volume-mute'}
        label="Toggle sound"
        onPress={onToggleSound}
      />
      <TopIcon
        u={u}
        left={440}
        name="trophy"
        label="Lucky Leaderboard"
        onPress={() => onOpen('leaderboard')}
      />
      <TopIcon u={u} left={490} name="help" label="Rules" onPress={() => onOpen('rules')} />
      <TopIcon u={u} left={534} name="close" label="Close" onPress={onClose} />
    </>
  );
}

const styles = StyleSheet.create({
  icon: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.16)',
  },
  pressed: { opacity: 0.7 },
});

const stylesFor = perScale((px, font) =>
  StyleSheet.create({
    middle: {
      position: 'absolute',
      left: px(140),
      top: px(14),
      width: px(296),
      height: px(84),
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    title: {
      fontFamily: fonts.displayExtraBold,
      fontSize: px(34),
      lineHeight: px(42),
      letterSpacing: px(1),
      color: hues.gold[600],
      textShadowColor: 'rgba(255, 138, 28, 0.75)',
      textShadowOffset: { width: 0, height: 0 },
      textShadowRadius: px(14),
    },
    pill: {
      paddingHorizontal: px(16),
      paddingVertical: px(2),
      borderRadius: px(16),
      borderWidth: 1,
      borderColor: hues.amber[400],
      backgroundColor: 'rgba(10, 4, 40, 0.6)',
    },
    pool: { fontSize: font(14), fontWeight: '800', fontVariant: ['tabular-nums'], color: hues.gold[200] },
  }),
);
