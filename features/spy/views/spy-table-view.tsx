import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import { formatNumber } from '@/lib/formatters';
import type { SpyPlayer, SpyState } from '@/shared/wire/party-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { SpyTimerRing } from '../spy-timer-ring';

const SKY = hues.sky[400];
const RED = hues.red[500];
const SEAT = 64;
const RING = 52;
const MAX_ROUNDS = 4;

interface SpyTableViewProps {
  players: readonly SpyPlayer[];
  currentUserId: string;
  activeSpeakerUserId?: string;
  phase: SpyState['status'] | 'waiting';
  round: number;
  entryFee: number;
  deadlineAt?: number;
  durationMs: number;
  votedUserIds?: readonly string[];
  selectedVoteTargetId: string | null;
  onSelectVoteTarget?: (userId: string) => void;
  isRevote?: boolean;
  revoteCandidateIds?: readonly string[];
  /** Shows the player's own card again. */
  onShowRole?: () => void;
}

const NOBODY: readonly string[] = [];

/** The players around the table, starting at the bottom. */
export const SpyTableView = memo(function SpyTableView({
  players,
  currentUserId,
  activeSpeakerUserId,
  phase,
  round,
  entryFee,
  deadlineAt,
  durationMs,
  votedUserIds = NOBODY,
  selectedVoteTargetId,
  onSelectVoteTarget,
  isRevote = false,
  revoteCandidateIds = NOBODY,
  onShowRole,
}: SpyTableViewProps) {
  const screen = useWindowDimensions();
  const width = Math.min(screen.width - 32, 420);
  const height = Math.min(screen.height * 0.45, 340);
  const pot = entryFee * players.length;
  const isSpeaking = (userId: string) => phase === 'describe' && userId === activeSpeakerUserId;
  const placeOf = (index: number): Place => {
    const angle = (2 * Math.PI * index) / players.length + Math.PI / 2;
    return {
      left: width / 2 + ((width - 80) / 2) * Math.cos(angle) - SEAT / 2,
      top: height / 2 + ((height - 80) / 2) * Math.sin(angle) - 34,
    };
  };
  return (
    <View style={[styles.table, { width, height }]}>
      <LinearGradient colors={['#1e293b', hues.slate[900], '#090d16']} style={styles.felt} />
      <View style={[styles.hub, { left: width / 2 - 60, top: height / 2 - 55 }]}>
        <Text style={styles.round}>{`ROUND ${round} / ${MAX_ROUNDS}`}</Text>
        <SpyTimerRing
          deadlineAt={deadlineAt}
          durationMs={durationMs}
          size={58}
          strokeWidth={4}
          color={phase === 'vote' ? hues.amber[500] : SKY}
        />
        <View style={styles.pot}>
          <CurrencyIcon type="coins" amount={pot} size={13} />
          <Text numberOfLines={1} style={styles.coins}>{`${formatNumber(pot)} GOLD`}</Text>
        </View>
      </View>
      {players.map((player, i) => {
        const { userId, isEliminated = false } = player;
        const mayBePicked =
          phase === 'vote' &&
          !isEliminated &&
          userId !== currentUserId &&
          (!isRevote || revoteCandidateIds.includes(userId));
        return (
          <Seat
            key={userId}
            player={player}
            isMe={userId === currentUserId}
            isSpeaking={isSpeaking(userId)}
            isSuspect={userId === selectedVoteTargetId}
            hasVoted={phase === 'vote' && votedUserIds.includes(userId)}
            isNoCandidate={phase === 'vote' && isRevote && !revoteCandidateIds.includes(userId)}
            onPress={
              userId === currentUserId
                ? onShowRole
                : mayBePicked
                  ? () => onSelectVoteTarget?.(userId)
                  : undefined
            }
            place={placeOf(i)}
          />
        );
      })}
      {
        // Drawn last, so that avatar frames don't cover the names.
        players.map((player, i) => (
          <NamePlate
            key={player.userId}
            player={player}
            isMe={player.userId === currentUserId}
            isSpeaking={isSpeaking(player.userId)}
            canShowCard={player.userId === currentUserId && !!onShowRole}
            place={placeOf(i)}
          />
        ))
      }
    </View>
  );
});

interface Place {
  left: number;
  top: number;
}

interface SeatProps {
  player: SpyPlayer;
  isMe: boolean;
  isSpeaking: boolean;
  isSuspect: boolean;
  hasVoted: boolean;
  isNoCandidate: boolean;
  onPress?: () => void;
  place: Place;
}

function Seat({ player, isMe, isSpeaking, isSuspect, hasVoted, isNoCandidate, onPress, place }: SeatProps) {
  const { t } = useTranslation('games');
  const { userId, displayName, avatarUrl, avatarFrame, isEliminated } = player;
  return (
    <Pressable
      accessibilityLabel={isMe && onPress ? t('spy.showMyCard') : displayName}
      accessibilityState={{ disabled: !onPress, selected: isSuspect }}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [
        styles.seat,
        place,
        (isEliminated || isNoCandidate) && styles.out,
        pressed && styles.pressed,
      ]}
    >
      {isSpeaking && <Animated.View entering={ZoomIn.duration(220)} style={styles.spotlight} />}
      <View
        style={[
          styles.ring,
          isMe && styles.mine,
          isSpeaking && styles.speaking,
          !!onPress && !isMe && !isSuspect && styles.open,
          isSuspect && styles.suspect,
        ]}
      >
        <Avatar uri={avatarUrl} label={displayName} userId={userId} avatarFrame={avatarFrame} size={48} />
        {isEliminated && (
          <Animated.View entering={ZoomIn.springify()} style={styles.mask}>
            <Icon name="close" size={34} color={RED} />
          </Animated.View>
        )}
        {isSuspect && (
          <Animated.View entering={ZoomIn.springify()} style={styles.aim}>
            <Icon name="target" size={14} />
          </Animated.View>
        )}
        {hasVoted && (
          <Animated.View entering={ZoomIn.springify()} style={styles.voted}>
            <Icon name="checkmark" size={12} />
          </Animated.View>
        )}
      </View>
    </Pressable>
  );
}

function NamePlate({
  player,
  isMe,
  isSpeaking,
  canShowCard,
  place,
}: Pick<SeatProps, 'player' | 'isMe' | 'isSpeaking' | 'place'> & { canShowCard: boolean }) {
  return (
    <View
      style={[
        styles.under,
        { left: place.left, top: place.top + RING + 2 },
        player.isEliminated && styles.out,
      ]}
    >
      <View style={styles.plate}>
        {isSpeaking && <Icon name="mic" size={10} color={SKY} />}
        <Text numberOfLines={1} style={[styles.name, isSpeaking && styles.sky, isMe && styles.me]}>
          {isMe ? 'You' : player.displayName}
        </Text>
        {canShowCard && <Icon name="eye" size={11} color={SKY} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  table: { alignSelf: 'center', marginVertical: 12 },
  felt: {
    position: 'absolute',
    inset: 0,
    borderRadius: '50%',
    borderWidth: 2,
    borderColor: 'rgba(56, 189, 248, 0.2)',
    boxShadow: '0px 10px 40px rgba(0, 0, 0, 0.6)',
  },
  hub: {
    position: 'absolute',
    width: 120,
    height: 110,
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  round: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 12,
    lineHeight: 17,
    letterSpacing: 1,
    color: hues.slate[300],
  },
  pot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: 120,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: 'rgba(245, 158, 11, 0.18)',
  },
  coins: { flexShrink: 1, fontSize: 11, lineHeight: 16, fontWeight: '800', color: hues.amber[400] },
  seat: { position: 'absolute', width: SEAT, height: RING + 18, alignItems: 'center' },
  under: { position: 'absolute', width: SEAT, alignItems: 'center', pointerEvents: 'none' },
  out: { opacity: 0.5 },
  pressed: { transform: [{ scale: 0.93 }] },
  spotlight: {
    position: 'absolute',
    top: -7,
    width: 66,
    height: 66,
    borderRadius: 33,
    backgroundColor: 'rgba(56, 189, 248, 0.25)',
  },
  ring: {
    width: RING,
    height: RING,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.2)',
  },
  mine: { borderWidth: 2.5, borderColor: SKY },
  speaking: { borderWidth: 3, borderColor: SKY, boxShadow: '0px 0px 16px rgba(56, 189, 248, 0.9)' },
  open: { boxShadow: '0px 0px 12px rgba(245, 158, 11, 0.55)' },
  suspect: { borderWidth: 3, borderColor: RED, boxShadow: '0px 0px 16px rgba(239, 68, 68, 0.8)' },
  mask: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  aim: {
    position: 'absolute',
    right: -6,
    bottom: -4,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: RED,
  },
  voted: {
    position: 'absolute',
    top: -4,
    right: -5,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: hues.emerald[500],
  },
  plate: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    maxWidth: SEAT,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: 'rgba(2, 6, 23, 0.85)',
  },
  name: { flexShrink: 1, fontSize: 11, lineHeight: 16, color: hues.white },
  sky: { color: SKY },
  me: { fontWeight: '800', color: SKY },
});
