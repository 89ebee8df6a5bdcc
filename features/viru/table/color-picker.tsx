import { Image } from 'expo-image';
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, ZoomIn } from 'react-native-reanimated';
import type { ViruColor } from '@/shared/wire/party-games';
import { useBackLayer } from '@/ui/back-layers';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

const WHEEL = { width: 230, height: 238 };
/** Side of the square that takes the taps for one colour. */
const ZONE = 100;
/**
 * Distance from the centre of the wheel to that of a zone. The zones' corners meet in the centre, so that no
 * two overlap.
 */
const AWAY = ZONE * Math.SQRT1_2;

/** Positions of the colours, relative to the centre of the wheel. */
const ZONES: { color: ViruColor; label: string; x: number; y: number }[] = [
  { color: 'green', label: 'Green', x: 0, y: -AWAY },
  { color: 'yellow', label: 'Yellow', x: AWAY, y: 0 },
  { color: 'red', label: 'Red', x: 0, y: AWAY },
  { color: 'blue', label: 'Blue', x: -AWAY, y: 0 },
];

interface ColorPickerProps {
  onChoose: (color: ViruColor) => void;
  onCancel: () => void;
}

/** Lets the user choose the colour of a wild card. */
export function ColorPicker({ onChoose, onCancel }: ColorPickerProps) {
  // Otherwise, the phone's back button would close the game.
  useBackLayer({ id: useId(), isCard: true, onDismiss: onCancel });
  return (
    <Animated.View entering={FadeIn.duration(150)} style={styles.layer}>
      <Animated.View entering={ZoomIn.duration(220)} style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Choose Color
        </Text>
        <View style={[WHEEL, leftToRight]}>
          <Image source={require('@/assets/games/viru/wheel.webp')} contentFit="contain" style={WHEEL} />
          {ZONES.map(({ color, label, x, y }) => (
            <Pressable
              key={color}
              accessibilityLabel={label}
              onPress={() => onChoose(color)}
              style={[
                styles.zone,
                { transform: [{ translateX: x }, { translateY: y }, { rotate: '45deg' }] },
              ]}
            />
          ))}
        </View>
        <Pressable hitSlop={10} onPress={onCancel} style={styles.cancel}>
          <Text style={styles.cancelText}>Cancel</Text>
        </Pressable>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    inset: 0,
    zIndex: 700,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
  card: {
    width: 260,
    alignItems: 'center',
    gap: 6,
    paddingVertical: 14,
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 214, 107, 0.6)',
    backgroundColor: '#22104A',
    boxShadow: '0px 10px 40px rgba(0, 0, 0, 0.7)',
  },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 27, color: hues.gold[200] },
  zone: {
    position: 'absolute',
    left: (WHEEL.width - ZONE) / 2,
    top: (WHEEL.height - ZONE) / 2,
    width: ZONE,
    height: ZONE,
  },
  cancel: { paddingHorizontal: 20, paddingVertical: 4 },
  cancelText: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: '#D5CCEB' },
});
