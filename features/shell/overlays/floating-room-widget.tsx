import { usePathname, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { Dimensions, type ScaledSize, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useShallow } from 'zustand/react/shallow';
import { openRoom } from '@/features/room-session/open-room';
import { isMicClosed } from '@/features/rooms/microphone';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { registerActiveAnimation } from '@/lib/app-activity';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues, tint } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { type Place, useDraggable } from '@/ui/use-draggable';

const SIZE = 64;
const DISC = 58;
const clamp = (value: number, low: number, high: number) => Math.max(low, Math.min(high, value));

const AUTH_SCREENS = ['login', 'register', 'forgot-password'];

function useIsShown(): boolean {
  const path = usePathname();
  const segments: readonly string[] = useSegments();
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  return useRoomStore((s) => {
    if (!s.activeRoomId || !s.isMinimized || s.isInRoomScreen || !isSignedIn) return false;
    if (segments.some((segment) => segment === '(auth)')) return false;
    return path !== `/room/${s.activeRoomId}` && !AUTH_SCREENS.some((name) => path.includes(name));
  });
}

/** Above the floating buttons of screens. */
const cornerOf = ({ width, height }: ScaledSize): Place => ({ x: width - SIZE - 16, y: height - SIZE - 176 });

/** Where the user has dragged the bubble, kept for the next room. */
let position: Place | undefined;

const SETTLE_SPRING = { stiffness: 230, damping: 22, mass: 1 };

function settle({ x, y }: Place): Place {
  const frame = Dimensions.get('window');
  return { x: clamp(x, 12, frame.width - SIZE - 12), y: clamp(y, 60, frame.height - SIZE - 80) };
}

const keep = (place: Place) => {
  position = place;
};

/** A floating bubble that stands for the minimised room. */
export function FloatingRoomWidget() {
  return useIsShown() && <Bubble />;
}

function Bubble() {
  const start = position ?? cornerOf(Dimensions.get('window'));
  const { x, y, panHandlers, press } = useDraggable({ start, settle, keep, spring: SETTLE_SPRING });
  const scale = useSharedValue(0.7);
  const placed = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));

  useEffect(() => {
    scale.set(withSpring(1, { stiffness: 411, damping: 25, mass: 1 }));
  }, [scale]);

  return (
    <Animated.View {...panHandlers} style={[styles.box, leftToRight, placed]}>
      <RoomDisc
        {...press(() => {
          const { activeRoomId } = useRoomStore.getState();
          if (activeRoomId) void openRoom(activeRoomId);
        })}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Disconnect and close room"
        hitSlop={10}
        {...press(() => useRoomStore.getState().disconnectRoom().then(tellOfRunningTable))}
        style={styles.close}
      >
        <Text style={styles.cross}>✕</Text>
      </Pressable>
    </Animated.View>
  );
}

/** Another name for the same component. Nobody uses it yet. */
export const FloatingRoomPiP = FloatingRoomWidget;

function RoomDisc(press: { onPressIn: () => void; onPress: () => void }) {
  const { roomName, photoUrl, isSpeaking } = useRoomStore(
    useShallow((s) => ({ roomName: s.roomName, photoUrl: s.photoUrl, isSpeaking: s.isSpeaking })),
  );
  const isHeard = useRoomStore((s) => !isMicClosed(s));
  const [initial] = roomName?.trim() ?? '';
  return (
    <>
      {isSpeaking && <SpeakingWave />}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Return to ${roomName}`}
        {...press}
        pressedOpacity={0.85}
        pressedScale={0.94}
        style={styles.disc}
      >
        <SafeImage
          source={photoUrl}
          contentFit="cover"
          style={styles.photo}
          fallback={<Text style={styles.initial}>{initial ? initial.toUpperCase() : '🎙️'}</Text>}
        />
      </Pressable>
      <View style={styles.live}>
        {/* Shows users that others can hear them. */}
        <Icon name={isHeard ? 'mic' : 'volume-high'} size={11} color={colors.accent.gold} />
      </View>
    </>
  );
}

/** A wave around the bubble while somebody in the room is speaking. */
function SpeakingWave() {
  const isActive = useActive({ allowWithSheet: true, requireFocus: false });
  const progress = useSharedValue(1);
  const spreading = useAnimatedStyle(() => ({
    opacity: 0.7 * (1 - progress.get()),
    transform: [{ scale: 1 + 0.3 * progress.get() }],
  }));
  useEffect(() => {
    if (!isActive) return;
    const release = registerActiveAnimation('FloatingRoomWidget:speakingWave');
    progress.set(0);
    progress.set(withRepeat(withTiming(1, { duration: 900, easing: Easing.out(Easing.ease) }), -1));
    return () => {
      release();
      cancelAnimation(progress);
      progress.set(1);
    };
  }, [isActive, progress]);
  return <Animated.View style={[styles.wave, spreading]} />;
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 99999,
    userSelect: 'none',
  },
  disc: {
    width: DISC,
    height: DISC,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: DISC / 2,
    borderWidth: 2.5,
    borderColor: colors.accent.gold,
    backgroundColor: hues.violet[800],
    boxShadow: '0 6px 18px rgba(0, 0, 0, 0.5)',
  },
  // Ignores the mouse. Otherwise, a browser would start to drag the image.
  photo: { width: '100%', height: '100%', pointerEvents: 'none' },
  initial: { fontFamily: fonts.displayBold, fontSize: 24, lineHeight: 34, color: colors.text.bright },
  live: {
    position: 'absolute',
    bottom: -3,
    width: 22,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.ground,
    pointerEvents: 'none',
  },
  close: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    borderWidth: 1.5,
    borderColor: colors.text.bright,
    backgroundColor: colors.status.dangerFill,
  },
  cross: { fontSize: 11, lineHeight: 14, fontWeight: '800', color: colors.text.bright },
  wave: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 2,
    borderColor: colors.accent.gold,
    backgroundColor: tint(colors.accent.gold, 0.25),
    pointerEvents: 'none',
  },
});
