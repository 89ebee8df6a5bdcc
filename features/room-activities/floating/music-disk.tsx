/*
 * Shows the room's music as a record that opens the music sheet when pressed. Users who may
 * control the music also get a small play or pause button on its corner. Two separate states are
 * involved: isPlaying describes the room and drives the rotation and the green dot, while the
 * local music store decides the icon of the control. The component renders nothing when it is
 * hidden, or when there is neither music nor a control to show.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Circle, Defs, Path, RadialGradient, Stop } from 'react-native-svg';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { Icon } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { useDecoration } from './use-decoration';

export interface RoomMusicDiskProps {
  /**
   * Whether the room has music, whoever plays it.
   */
  isPlaying: boolean;
  /**
   * Used in the accessibility label alone, with "Track" as the replacement for an empty title.
   */
  trackTitle?: string | null;
  /**
   * Takes precedence over everything else, including a playing track.
   */
  hidden?: boolean;
  /**
   * Has no effect without onTogglePlay, since the button would have nothing to call.
   */
  canControl?: boolean;
  onTogglePlay?: () => void;
  /** Laid out among other buttons, instead of floating on its own. */
  inline?: boolean;
  /**
   * The distance from the bottom when the disk floats on its own. It is ignored when the disk is
   * inline.
   */
  bottomOffset?: number;
}

/** A disk that turns while the room has music. */
export function RoomMusicDisk({
  isPlaying,
  trackTitle,
  hidden = false,
  canControl = false,
  onTogglePlay,
  inline = false,
  bottomOffset = 0,
}: RoomMusicDiskProps) {
  const { scale, s } = useScale();
  const styles = stylesOf(scale);
  const hasControl = canControl && !!onTogglePlay;
  // The button controls the user's own songs, even while somebody else's are playing.
  const isOwnPlaying = useLocalMusicStore((s) => s.isPlaying);
  // A user with control keeps the disk while the room is silent, as this is where the music can be
  // started. For the others it appears with the music and disappears with it.
  const isShown = !hidden && (isPlaying || hasControl);
  // Must stay above the early return below, so that the same hooks run whether the disk is shown
  // or not.
  const isTurning = useDecoration('RoomMusicDisk', isShown && isPlaying);
  if (!isShown) return null;
  return (
    <View style={[styles.box, !inline && [styles.alone, { bottom: bottomOffset }]]}>
      <Pressable
        accessibilityLabel={`Music ${isPlaying ? 'playing' : 'paused'}: ${trackTitle || 'Track'}. Tap to open music manager.`}
        onPress={() => openRoomSheet('music')}
        style={({ pressed }) => [styles.box, pressed && styles.pressed]}
      >
        {/* Paused instead of removed, so that the disk keeps its angle. */}
        <Animated.View
          style={[styles.disk, turning, { animationPlayState: isTurning ? 'running' : 'paused' }]}
        >
          <Record size={s(46)} />
          <Text allowFontScaling={false} style={styles.note}>
            🎵
          </Text>
        </Animated.View>
        {isPlaying && <View style={styles.live} />}
      </Pressable>
      {hasControl && (
        <Pressable
          accessibilityLabel={isOwnPlaying ? 'Pause music' : 'Play music'}
          hitSlop={6}
          onPress={onTogglePlay}
          style={({ pressed }) => [styles.control, pressed && styles.pressed]}
        >
          <Icon name={isOwnPlaying ? 'pause' : 'play'} size={s(12)} color="#2a1600" />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Drawn in a 46 by 46 box and scaled to the given size. Everything is centred on 23, 23, the point
 * around which the view turns, so the record doesn't wobble. The two reflections lie opposite each
 * other: the corner at 9, 7 mirrors the one at 37, 39.
 */
const Record = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 46 46">
    <Defs>
      <RadialGradient id="musicDiskLabel" cx="40%" cy="35%" r="70%">
        <Stop offset="0" stopColor="#fff1b8" />
        <Stop offset="1" stopColor="#f0a500" />
      </RadialGradient>
    </Defs>
    <Circle cx={23} cy={23} r={22} fill="#120b1f" stroke="#ffc84d" strokeWidth={1.6} />
    <Circle cx={23} cy={23} r={17.5} fill="none" stroke="#fff" strokeOpacity={0.16} />
    <Circle cx={23} cy={23} r={13.5} fill="none" stroke="#fff" strokeOpacity={0.16} />
    {/* Reflections, which make the rotation visible. */}
    <Path d="M23 23L9 7A21 21 0 0 1 17 3zM23 23L37 39A21 21 0 0 1 29 43z" fill="#fff" fillOpacity={0.14} />
    <Circle cx={23} cy={23} r={9} fill="url(#musicDiskLabel)" />
  </Svg>
);

/**
 * One turn takes six seconds. The end angle looks the same as the start and the speed is constant,
 * so the repeat can't be seen.
 */
const turning = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 6000,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

/**
 * The outer view and the pressable both use the box style, so they cover the same area. The green
 * dot and the control are positioned against its corners and stay outside the turning view, which
 * keeps them upright and in place. Positions use "end" and not "right", so they change sides in
 * right-to-left layouts.
 */
const stylesOf = perScale((px, font) => ({
  box: { width: px(48), height: px(48), alignItems: 'center', justifyContent: 'center' } as const,
  alone: { position: 'absolute', end: px(16) } as const,
  pressed: { opacity: 0.8 },
  disk: { width: px(46), height: px(46), alignItems: 'center', justifyContent: 'center' } as const,
  note: { position: 'absolute', fontSize: font(9, 9), lineHeight: 14 } as const,
  live: {
    position: 'absolute',
    top: 1,
    end: 1,
    width: px(9),
    height: px(9),
    borderRadius: px(5),
    backgroundColor: '#4ade80',
    boxShadow: '0px 0px 6px #22c55e',
  } as const,
  control: {
    position: 'absolute',
    bottom: -2,
    end: -2,
    width: px(20),
    height: px(20),
    borderRadius: px(10),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffc84d',
    borderWidth: 1,
    borderColor: '#fff3c4',
  } as const,
}));
