import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { CoinSideMark, LuckyNumberBadge } from '@/features/rooms/lucky-badges';
import { isAnonymousUser } from '@/features/social/relations';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { coinSideLabel, parseLuckyNumberKey } from '@/shared/lucky-number';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';

const MIN_SIZE = 16;
const MAX_SIZE = 26;
const SIDE_MARGINS = 32;
const CYAN = '#22d3ee';
const AMBER = hues.amber[500];
const FAINT = 'rgba(255, 255, 255, 0.28)';

const seatCircleSize = (width: number, seats: number): number =>
  Math.max(MIN_SIZE, Math.min(MAX_SIZE, Math.floor((width - SIDE_MARGINS) / seats)));

export const useIsSpeaking = (userId?: string | null): boolean =>
  useRoomStore((s) => !!userId && !!s.speakingUsers[userId]);

interface GameSeatStripProps {
  width: number;
  onPressUser?: (userId: string) => void;
}

/** A compact view of the room's seats above a game. */
export const GameSeatStrip = memo(function GameSeatStrip({ width, onPressUser }: GameSeatStripProps) {
  const seats = useRoomStore((s) => s.room?.seatsArray);
  if (!seats?.length) return null;
  const size = seatCircleSize(width, seats.length);
  return (
    <View style={[styles.strip, { height: Math.max(MAX_SIZE, size + 6) }]}>
      {seats.map(({ seatIndex, userId, isLocked }) => (
        <SeatCell
          key={seatIndex}
          seatIndex={seatIndex}
          isHost={seatIndex === 0}
          userId={userId ? String(userId) : null}
          isLocked={!!isLocked}
          size={size}
          onPressUser={onPressUser}
        />
      ))}
    </View>
  );
});

interface SeatCellProps {
  seatIndex: number;
  isHost: boolean;
  userId: string | null;
  isLocked: boolean;
  size: number;
  onPressUser?: (userId: string) => void;
}

/** Subscribes only to its own user, so that a change of speaker renders one cell. */
export const SeatCell = memo(function SeatCell({
  isHost,
  userId,
  isLocked,
  size,
  onPressUser,
}: SeatCellProps) {
  const isSpeaking = useIsSpeaking(userId);
  const isMuted = useRoomStore((s) => !!userId && !!s.mutedUsers[userId]);
  const reaction = useRoomStore((s) => (userId ? s.seatReactions[userId] : undefined));
  const person = useIdentityCacheStore((s) => (userId ? s.usersById[userId] : undefined));
  const circle = { width: size, height: size, borderRadius: size / 2 };
  if (!userId)
    return (
      <View style={[styles.seat, styles.empty, isHost && styles.emptyHost, circle]}>
        <Icon
          name={isLocked ? 'lock-closed' : 'mic'}
          size={isLocked ? Math.max(7, Math.round(0.38 * size)) : Math.max(8, Math.round(0.44 * size))}
          color={isHost && !isLocked ? AMBER : 'rgba(255, 255, 255, 0.45)'}
        />
      </View>
    );
  // The record of somebody who hides may still contain their name, picture and frame.
  const isHidden = isAnonymousUser({ ...person, userId });
  const name = isHidden ? 'Anonymous' : person?.displayName || person?.username || 'Player';
  return (
    <Pressable
      accessibilityRole={onPressUser ? 'button' : 'image'}
      accessibilityLabel={name}
      onPress={onPressUser && (() => onPressUser(userId))}
      style={[
        styles.seat,
        circle,
        { borderColor: isSpeaking ? CYAN : isHost ? AMBER : FAINT },
        isSpeaking && styles.glow,
      ]}
    >
      <SpeakingRipple active={isSpeaking} size={size + 2} />
      <Avatar
        uri={person?.avatarUrl}
        label={name}
        isAnonymous={isHidden}
        size={size - 4}
        animated={false}
        avatarFrame={isHidden ? null : person?.avatarFrame}
        userId={userId}
      />
      {reaction ? <Reaction key={reaction} reaction={reaction} size={size} /> : null}
      {isMuted && (
        <View style={styles.muted}>
          <Icon name="mic-off" size={7} />
        </View>
      )}
    </Pressable>
  );
});

function Reaction({ reaction, size }: { reaction: string; size: number }) {
  const number = parseLuckyNumberKey(reaction);
  const side = coinSideLabel(reaction);
  return (
    <View style={[styles.reaction, { width: size, height: size, borderRadius: size / 2 }]}>
      {number !== null ? (
        <LuckyNumberBadge value={number} size={size} />
      ) : (
        <AssetImage uri={reaction} width={size} height={size} />
      )}
      {side && <CoinSideMark label={side} size={size} />}
    </View>
  );
}

interface SpeakingRippleProps {
  active: boolean;
  size: number;
  color?: string;
}

export function SpeakingRipple({ active, size, color = CYAN }: SpeakingRippleProps) {
  const isStill = useReducedMotion();
  const isSeen = useActive({ allowWithSheet: true });
  const progress = useSharedValue(0);
  const isMoving = active && isSeen && !isStill;
  useEffect(() => {
    if (!isMoving) return;
    progress.set(withRepeat(withTiming(1, { duration: 900 }), -1, false));
    return () => {
      cancelAnimation(progress);
      progress.set(0);
    };
  }, [isMoving, progress]);
  const motion = useAnimatedStyle(() => ({
    opacity: !active ? 0 : isStill ? 0.9 : 0.85 * (1 - progress.get()),
    transform: [{ scale: isStill ? 1.15 : 1 + 0.55 * progress.get() }],
  }));
  return (
    <Animated.View
      style={[
        styles.ripple,
        { width: size, height: size, borderRadius: size / 2, borderColor: color },
        motion,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3 },
  seat: { alignItems: 'center', justifyContent: 'center', borderWidth: 1.5 },
  glow: { boxShadow: '0px 0px 8px rgba(34, 211, 238, 0.85)' },
  empty: { borderColor: 'rgba(255, 255, 255, 0.14)', backgroundColor: 'rgba(255, 255, 255, 0.07)' },
  emptyHost: { borderColor: 'rgba(245, 158, 11, 0.4)', backgroundColor: 'rgba(245, 158, 11, 0.12)' },
  ripple: { position: 'absolute', borderWidth: 2, pointerEvents: 'none' },
  reaction: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  muted: {
    position: 'absolute',
    end: -3,
    bottom: -3,
    width: 10,
    height: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: hues.red[500],
  },
});
