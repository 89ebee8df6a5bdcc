import { memo, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrankTarget } from '@/features/table-games/player-cards';
import { useServerTime } from '@/hooks/use-server-time';
import type { LudoPlayer } from '@/shared/wire/table-games';
import { Avatar } from '@/ui/identity/avatar';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { BOARD_ART, knownColor } from '../board/geometry';

const CARD = 78;

const palette: Record<string, { border: string; tint: string; text: string }> = {
  red: { border: hues.red[500], tint: 'rgba(239, 68, 68, 0.15)', text: hues.red[400] },
  green: { border: hues.green[500], tint: 'rgba(34, 197, 94, 0.15)', text: hues.green[400] },
  blue: { border: hues.blue[500], tint: 'rgba(59, 130, 246, 0.15)', text: hues.blue[400] },
  yellow: { border: hues.yellow[500], tint: 'rgba(234, 179, 8, 0.15)', text: hues.yellow[400] },
};
const paletteOf = (color: string) => palette[knownColor(color)]!;

interface Turn {
  startedAt?: string;
  /** In seconds. */
  duration: number;
}

interface PlayersStripProps extends Turn {
  players: readonly LudoPlayer[];
  frames?: Record<string, string | null | undefined>;
  currentTurnUserId?: string;
  hostUserId?: string;
  myUserId: string;
  /** The width of the board. */
  width: number;
  cardRefs: RefObject<Map<string, View>>;
  onPressPlayer?: (userId: string) => void;
}

const SHOWN = [
  'userId',
  'displayName',
  'avatarUrl',
  'color',
  'isBot',
  'isRobot',
  'isAutoPlay',
  'isShielded',
  'shieldTurns',
] as const;

/** Whether a player's card stays the same. Ignores the tokens, which move all the time but aren't on the card. */
const looksAlike = (a?: LudoPlayer, b?: LudoPlayer) => SHOWN.every((field) => a?.[field] === b?.[field]);

const isSameStrip = (
  { players, ...before }: PlayersStripProps,
  { players: next, ...now }: PlayersStripProps,
) =>
  players.length === next.length &&
  players.every((player, i) => looksAlike(player, next[i])) &&
  (Object.keys(now) as (keyof typeof now)[]).every((field) => before[field] === now[field]);

/** The players' cards, each at its corner of the board. */
export const PlayersStrip = memo(function PlayersStrip(props: PlayersStripProps) {
  const { players, frames, currentTurnUserId, hostUserId, myUserId, width, cardRefs, onPressPlayer } = props;
  const scale = width / BOARD_ART.width;
  return (
    <View style={[styles.strip, leftToRight]}>
      {players.map((player) => {
        const { userId, color, displayName } = player;
        const isUpper = color === 'green' || color === 'yellow';
        const isLeft = color === 'green' || color === 'red';
        return (
          <PrankTarget
            key={userId}
            userId={userId}
            name={displayName ?? ''}
            isOwn={userId === myUserId}
            cardRefs={cardRefs}
            onPress={onPressPlayer}
            style={[
              styles.slot,
              { top: isUpper ? BOARD_ART.gridY * scale - 104 : BOARD_ART.gridBottom * scale + 34 },
              isLeft ? styles.left : styles.right,
            ]}
          >
            <PlayerStripCardInner
              player={player}
              frame={frames?.[userId]}
              isTurn={currentTurnUserId === userId}
              isHost={hostUserId === userId}
              startedAt={props.startedAt}
              duration={props.duration}
            />
          </PrankTarget>
        );
      })}
    </View>
  );
}, isSameStrip);

interface PlayerCardProps extends Turn {
  player: LudoPlayer;
  frame?: string | null;
  isTurn: boolean;
  isHost: boolean;
}

const PlayerStripCardInner = memo(
  function PlayerStripCardInner({ player, frame, isTurn, isHost, startedAt, duration }: PlayerCardProps) {
    const { border, tint, text } = paletteOf(player.color);
    const { isShielded, shieldTurns, isBot } = player;
    // The server plays for a person who is away.
    const isPlayedFor = player.isRobot || player.isAutoPlay;
    return (
      <View
        style={[
          styles.card,
          isTurn
            ? [styles.active, { borderColor: border, boxShadow: `0px 0px 12px ${border}` }]
            : styles.idle,
        ]}
      >
        {isTurn && <View style={[StyleSheet.absoluteFill, styles.tint, { backgroundColor: tint }]} />}
        <View>
          <Avatar
            uri={player.avatarUrl}
            label={player.displayName}
            size={28}
            avatarFrame={frame}
            userId={player.userId}
            animated={false}
          />
          {isHost && <Text style={styles.crown}>👑</Text>}
          {isShielded && <Text numberOfLines={1} style={styles.shield}>{`🛡️${shieldTurns || ''}`}</Text>}
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {player.displayName}
        </Text>
        <View style={styles.state}>
          <View style={[styles.dot, { backgroundColor: border }]} />
          {isTurn ? (
            <TurnTimer startedAt={startedAt} duration={duration} color={text} />
          ) : isBot ? (
            <Text numberOfLines={1} style={styles.tag}>
              🤖 Bot
            </Text>
          ) : (
            isPlayedFor && (
              <Text numberOfLines={1} style={styles.tag}>
                🤖 Robot
              </Text>
            )
          )}
        </View>
      </View>
    );
  },
  ({ player, ...before }, { player: next, ...now }) =>
    looksAlike(player, next) &&
    (Object.keys(now) as (keyof typeof now)[]).every((field) => before[field] === now[field]),
);

function TurnTimer({ startedAt, duration, color }: Turn & { color: string }) {
  const now = useServerTime();
  // A turn that has just started may be newer than the last tick.
  const passed = Math.max(0, Math.floor((now - Date.parse(startedAt ?? '')) / 1000));
  const left = Math.max(0, duration - passed) || 0;
  return <Text numberOfLines={1} style={[styles.timer, { color }]}>{`⏱ ${left}s`}</Text>;
}

interface TurnBannerProps {
  color?: string;
  name?: string | null;
  mine: boolean;
  canMove: boolean;
  /** The game mode that has three rounds. */
  survive: boolean;
  round: number;
}

/** Shows whose turn it is, above the board. */
export function TurnBanner({ color, name, mine, canMove, survive, round }: TurnBannerProps) {
  if (!color) return null;
  const { border, text } = paletteOf(color);
  const call = mine
    ? `YOUR TURN · ${canMove ? 'PICK A PAWN' : 'TAP THE DICE'}`
    : `${(name ?? '').toUpperCase()}'S TURN`;
  return (
    <View style={[styles.banner, { borderColor: border }, mine && { backgroundColor: border }]}>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.7}
        style={[styles.call, { color: mine ? hues.white : text }]}
      >
        {survive ? `${call}  ·  ROUND ${round}/3` : call}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { position: 'absolute', inset: 0, pointerEvents: 'box-none' },
  slot: { position: 'absolute', width: CARD },
  left: { left: 6 },
  right: { right: 6 },
  card: {
    width: CARD,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingTop: 6,
    paddingBottom: 4,
    gap: 1,
    borderRadius: 14,
    backgroundColor: 'rgba(16, 7, 38, 0.82)',
  },
  idle: { borderWidth: 1, borderColor: 'rgba(255, 255, 255, 0.22)', opacity: 0.6 },
  active: { borderWidth: 3, transform: [{ scale: 1.08 }] },
  tint: { borderRadius: 11 },
  crown: { position: 'absolute', top: -10, right: -9, fontSize: 13, lineHeight: 18 },
  shield: { position: 'absolute', bottom: -5, left: -12, fontSize: 10, lineHeight: 14, color: hues.white },
  name: {
    maxWidth: '100%',
    marginTop: 4,
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
    color: hues.white,
  },
  state: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 15 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  timer: { fontSize: 11, lineHeight: 15, fontWeight: '800' },
  tag: { fontSize: 10, lineHeight: 14, color: '#D5CCEB' },
  banner: {
    alignItems: 'center',
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 16,
    borderWidth: 1.5,
    backgroundColor: 'rgba(16, 7, 38, 0.78)',
  },
  call: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17 },
});
