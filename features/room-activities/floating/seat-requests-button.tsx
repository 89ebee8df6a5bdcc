/*
 * Draws a round golden button with a hand, a sparkle and a badge that shows the number of
 * requests. It keeps no state: the count comes from the caller, and a press opens the
 * `seatRequests` sheet through the store of room modals. The button and its icons grow with the
 * user interface's scale, while the badge's box has a fixed size.
 */
import { View } from 'react-native';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues, ZefaTokens } from '@/ui/theme';

/** Opens the list of people who ask for a seat. For users who may seat them. */
export function SeatRequestsButton({ count }: { count: number }) {
  // `s` sizes the icons, and `scale` selects the styles, so both follow the same scale. The badge
  // is left out at 0 and stops at 99: a count of 120 is shown as 99.
  const { scale, s } = useScale();
  const styles = stylesOf(scale);
  return (
    <Pressable
      accessibilityLabel="Seat Requests"
      hitSlop={6}
      onPress={() => openRoomSheet('seatRequests')}
      style={({ pressed }) => [styles.button, golden, pressed && styles.pressed]}
    >
      <Icon name="hand-left" size={s(27)} color={colors.onGold} />
      <View style={styles.sparkle}>
        <Icon name="sparkles" size={s(13)} color="#fffbe6" />
      </View>
      {count > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{Math.min(99, count)}</Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * Doesn't depend on the scale, so it is made once, outside the component.
 */
const golden = gradient(diagonal([hues.gold[400], hues.gold[800], '#f07a00']));

/**
 * The radius of 27 is half of 54, which makes the button a circle at any scale. `start` and `end`
 * swap sides in right-to-left layouts. The badge has only a minimum width, so two digits can widen
 * it.
 */
const stylesOf = perScale((px, font) => ({
  button: {
    width: px(54),
    height: px(54),
    borderRadius: px(27),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'rgba(255, 246, 200, 0.75)',
    boxShadow: '0px 3px 12px rgba(255, 160, 0, 0.4)',
  } as const,
  pressed: { opacity: 0.85, transform: [{ scale: 0.94 }] },
  sparkle: { position: 'absolute', bottom: px(7), start: px(6) } as const,
  badge: {
    position: 'absolute',
    top: -4,
    end: -4,
    minWidth: 19,
    height: 19,
    paddingHorizontal: 4,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ZefaTokens.colors.error,
    borderWidth: 1.5,
    borderColor: hues.white,
  } as const,
  count: { color: hues.white, fontSize: font(10, 10), lineHeight: 14, fontWeight: '800' } as const,
}));
