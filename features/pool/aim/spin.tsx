/*
 * Shows the chosen cue ball spin on a small button and lets the user change it in a dialog. Spin
 * is a point in the unit circle, with positive `x` to the right and positive `y` to the top, while
 * screen distances grow downwards, so `y` changes sign whenever one becomes the other. The parent
 * owns the spin. A drag lives in the dialog until the finger lifts and is then handed over through
 * `onSpin`, whereas slider actions and the reset button report at once.
 */
import { Image } from 'expo-image';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sliderActions } from '@/lib/slider-actions';
import type { Point } from '@/shared/shots/record';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { SPIN_SIZE } from '../scene/layout';
import { PICTURES } from '../scene/pictures';
import { SPIN_RADIUS, spinAt } from './rules';

/**
 * At full spin the dot's centre is 65 points from the middle and its edge 75, so it stays inside
 * the ball's radius of 80.
 */
const BALL = 160;
const DOT = 20;
/**
 * Four steps lead from the centre to full spin.
 */
const STEP = 0.25;

/**
 * Gives false for zero, so that `spinText` can filter that axis out. With the words right and
 * left, -0.5 becomes "50% left".
 */
const sideText = (spin: number, [positive, negative]: [string, string]) =>
  spin !== 0 && `${Math.round(Math.abs(spin) * 100)}% ${spin > 0 ? positive : negative}`;
/** For example "25% top, 50% left". */
const spinText = ({ x, y }: Point): string =>
  [sideText(y, ['top', 'back']), sideText(x, ['right', 'left'])].filter(Boolean).join(', ') || 'Center';

/**
 * The disc is 30 wide and the dot 6, so 12 centres the dot. Full spin moves it by 11, which leaves
 * a margin of 1 at the edge.
 */
export const SpinButton = ({ spin, onPress }: { spin: Point; onPress: () => void }) => (
  <Pressable
    accessibilityLabel="Cue ball spin"
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <View style={styles.small}>
      <Image source={PICTURES.light} style={StyleSheet.absoluteFill} />
      <View style={[styles.smallDot, { left: 12 + 11 * spin.x, top: 12 - 11 * spin.y }]} />
    </View>
    <Text allowFontScaling={false} style={styles.caption}>
      SPIN
    </Text>
  </Pressable>
);

interface SpinDialogProps {
  visible: boolean;
  spin: Point;
  /**
   * Gets a finished spin: at the end of a drag, after a slider action, or on reset. The parent
   * must pass it back as `spin` for the dot to stay there.
   */
  onSpin: (spin: Point) => void;
  onClose: () => void;
}

/** Lets the user choose where the cue hits the ball. This applies to every shot until it is reset. */
export function SpinDialog({ visible, spin, onSpin, onClose }: SpinDialogProps) {
  // `left` and `top` are the ball's corner on the page, and `finger` is the one that began the
  // drag. This is a ref because the handlers must read the newest values at once, without waiting
  // for a render.
  const touch = useRef({ left: 0, top: 0, finger: '', latest: spin });
  /** The spin while the dot is dragged. The game gets it at the end, because each change renders all of the game. */
  const [dragged, setDragged] = useState<Point | null>(null);
  // The local spin wins during a drag. Afterwards the dot follows the parent's value again.
  const shown = dragged ?? spin;
  // Needs the corner from the grant handler. With the corner at 100 and the finger at page 193,
  // the distance from the centre is 193 - 100 - 80 = 13, and 13 / 65 gives a spin of 0.2.
  const dragTo = (pageX: number, pageY: number) => {
    const { left, top } = touch.current;
    touch.current.latest = spinAt(pageX - left - BALL / 2, pageY - top - BALL / 2);
    setDragged(touch.current.latest);
  };
  // Reads the ref instead of `dragged`, which could still hold the value of an earlier render.
  // Both updates happen in one go, so the dot doesn't jump back to the old spin in between.
  const drop = () => {
    onSpin(touch.current.latest);
    setDragged(null);
  };
  // Shared by the close button, the apply button and the modal itself, so each way out keeps the
  // chosen spin.
  const close = () => {
    // The back button can close the dialog during a drag.
    if (dragged) drop();
    onClose();
  };
  // Makes the handler for one slider action, which returns the new value as text. The spin is
  // turned back into a touch distance so that `spinAt` keeps it within the circle. From full
  // right, one step up gives x 0.97 and y 0.24, not 1 and 0.25.
  const move = (x: number, y: number) => () => {
    const next = spinAt(SPIN_RADIUS * (spin.x + x), -SPIN_RADIUS * (spin.y + y));
    onSpin(next);
    return spinText(next);
  };
  return (
    <CenterModal visible={visible} onClose={close} maxWidth={340}>
      <View style={styles.card}>
        <View style={styles.head}>
          <Text accessibilityRole="header" style={styles.title}>
            CUE BALL SPIN / ENGLISH
          </Text>
          <CloseButton onPress={close} />
        </View>
        <Text style={styles.line}>Drag the red dot to apply Topspin, Backspin, or English.</Text>
        <Text style={styles.side}>TOP (FOLLOW)</Text>
        <View style={[styles.middle, leftToRight]}>
          <Text style={[styles.side, styles.flank]}>LEFT</Text>
          <View
            accessible
            accessibilityRole="adjustable"
            accessibilityLabel="Spin"
            accessibilityValue={{ text: spinText(shown) }}
            {...sliderActions({
              increment: move(0, STEP),
              decrement: move(0, -STEP),
              Left: move(-STEP, 0),
              Right: move(STEP, 0),
            })}
            style={styles.ball}
            onStartShouldSetResponder={() => true}
            onResponderTerminationRequest={() => false}
            onResponderGrant={({ nativeEvent }) => {
              // `locationX` and `locationY` count from the touched view. The pictures, lines and
              // dot inside the ball ignore touches, so that view is the ball.
              const { pageX, pageY, locationX, locationY, identifier } = nativeEvent;
              // Must come before `dragTo`, which subtracts this corner. The corner is kept for the
              // whole drag, because later events may describe another finger.
              Object.assign(touch.current, {
                left: pageX - locationX,
                top: pageY - locationY,
                finger: identifier,
              });
              // The dot jumps to the finger immediately, so a plain tap chooses a spin too.
              dragTo(pageX, pageY);
            }}
            onResponderMove={({ nativeEvent }) => {
              // On Android, the event itself is about the last finger on the screen.
              const finger = nativeEvent.touches.find(
                ({ identifier }) => identifier === touch.current.finger,
              );
              // If the first finger has left the screen while another remains, the dot stays where
              // it was.
              if (finger) dragTo(finger.pageX, finger.pageY);
            }}
            onResponderRelease={drop}
            onResponderTerminate={drop}
          >
            <Image source={PICTURES.light} style={styles.light} />
            <View style={[styles.hair, { left: BALL / 2, top: 14, bottom: 14, width: 1 }]} />
            <View style={[styles.hair, { top: BALL / 2, left: 14, right: 14, height: 1 }]} />
            <View
              style={[
                styles.dot,
                {
                  left: BALL / 2 + SPIN_RADIUS * shown.x - DOT / 2,
                  top: BALL / 2 - SPIN_RADIUS * shown.y - DOT / 2,
                },
              ]}
            />
          </View>
          <Text style={[styles.side, styles.flank]}>RIGHT</Text>
        </View>
        <Text style={styles.side}>BACK (DRAW)</Text>
        <View style={styles.buttons}>
          <Pressable onPress={() => onSpin({ x: 0, y: 0 })} style={styles.reset}>
            <Icon name="refresh" size={16} color={hues.lilac[100]} />
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.resetText}>
              Reset Center
            </Text>
          </Pressable>
          <View style={styles.apply}>
            <ZefaGoldButton title="Apply & Close" onPress={close} />
          </View>
        </View>
      </View>
    </CenterModal>
  );
}

/**
 * `pointerEvents: 'none'` on `light`, `hair` and `dot` keeps the ball the target of touches, which
 * the corner calculation relies on. On the web, `touchAction: 'none'` stops the browser from
 * scrolling during a drag.
 */
const styles = StyleSheet.create({
  button: {
    width: SPIN_SIZE,
    height: SPIN_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SPIN_SIZE / 2,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.4)',
    backgroundColor: '#170A33',
    boxShadow: '0px 4px 10px rgba(0, 0, 0, 0.55)',
  },
  pressed: { transform: [{ scale: 0.95 }] },
  small: { width: 30, height: 30, marginTop: -5, borderRadius: 15, backgroundColor: '#F8F6EF' },
  smallDot: { position: 'absolute', width: 6, height: 6, borderRadius: 3, backgroundColor: '#E11D48' },
  caption: {
    position: 'absolute',
    bottom: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 8,
    lineHeight: 10,
    color: hues.gold[200],
  },
  card: {
    padding: 18,
    gap: 8,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.4)',
    backgroundColor: '#1C0D40',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 22, color: hues.gold[500] },
  line: { fontSize: 13, lineHeight: 18, color: hues.lilac[200] },
  side: {
    fontFamily: fonts.displayBold,
    fontSize: 10,
    lineHeight: 14,
    letterSpacing: 0.6,
    color: hues.lilac[200],
    textAlign: 'center',
  },
  middle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  flank: { width: 38 },
  ball: {
    width: BALL,
    height: BALL,
    borderRadius: BALL / 2,
    backgroundColor: '#F8F6EF',
    boxShadow: '0px 10px 24px rgba(0, 0, 0, 0.6)',
    touchAction: 'none',
  } as object,
  light: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  hair: { position: 'absolute', backgroundColor: 'rgba(60, 30, 90, 0.4)', pointerEvents: 'none' },
  dot: {
    position: 'absolute',
    width: DOT,
    height: DOT,
    borderRadius: DOT / 2,
    borderWidth: 2,
    borderColor: hues.white,
    backgroundColor: '#E11D48',
    boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.5)',
    pointerEvents: 'none',
  },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 8 },
  reset: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.24)',
  },
  resetText: { fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 18, color: hues.lilac[100] },
  apply: { flex: 1 },
});
