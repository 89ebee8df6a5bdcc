/*
 * Draws one player: avatar with its marks, status, cards, name, total bet and a short message.
 * `Seat` derives all of this from its props and keeps no state. Each `DealtCard` has two animation
 * values of its own, one for the flight from the middle of the table and one for turning over. The
 * flight is settled when the card mounts, whereas the turn starts whenever a face-down card gets a
 * value. A fold removes the cards, so cards shown again later are mounted anew.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  FadeInDown,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { TurnSecondsLabel } from '@/features/table-games/player-cards';
import { formatCompact } from '@/lib/format-compact';
import type { PlayingCard } from '@/shared/wire/party-games';
import type { ServerTime } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { TeenPattiCard } from '../cards/teen-patti-card';
import type { TeenPattiSeat } from '../match/seats';

const TURN_SECONDS = 15;
/**
 * Three unknown cards, so that hidden and visible hands go through the same drawing and animation.
 */
const NO_CARDS = [undefined, undefined, undefined];

interface SeatProps {
  seat: TeenPattiSeat;
  isMe: boolean;
  cards?: readonly PlayingCard[];
  /**
   * Appears at the viewer's own seat, and not after a fold.
   */
  handName?: string;
  isTurn: boolean;
  isWinner: boolean;
  isDealer: boolean;
  turnExpiresAt?: ServerTime | null;
  /**
   * The text is also the React key of the bubble. A different text therefore enters as a new
   * bubble, while the same text again doesn't repeat the animation.
   */
  bubble?: string;
  /** The distance from the middle of the table. New cards come from there. */
  offset: { x: number; y: number };
  /** Position in the dealing order; undefined if the cards are already on the table. */
  dealOrder?: number;
}

/**
 * A fold takes precedence over having seen the cards: it changes the status, dims the head,
 * removes the cards and adds the stamp. If a player is both on turn and the winner, the ring has
 * the winner's colour, as that style comes later.
 */
export function Seat(props: SeatProps) {
  const { seat, isMe, cards, handName, isTurn, isWinner, isDealer } = props;
  const { turnExpiresAt, bubble, offset, dealOrder } = props;
  const { userId, displayName, avatarUrl, avatarFrame, seen, folded, totalBet, isBot } = seat;
  const name = isMe ? 'You' : displayName || (isBot ? 'Bot' : 'Player');
  const size = isMe ? 48 : 42;
  const width = isMe ? 56 : 40;
  // All or nothing: unless there are exactly three cards, three backs are drawn.
  const shown: readonly (PlayingCard | undefined)[] = cards?.length === 3 ? cards : NO_CARDS;
  // Cards are dealt round by round: the delay is (card index × 6 + `dealOrder`) × 70 ms, so the
  // third card of the player with order 1 starts after 13 × 70 = 910 ms. With orders from 0 to 5,
  // no round begins before the last one has started all its cards. The index serves as key on
  // purpose: a card keeps its component when its value becomes known, and so turns over instead of
  // flying in again.
  return (
    <View style={styles.seat}>
      <View style={styles.person}>
        <View style={[styles.head, folded && styles.folded]}>
          <View
            style={[styles.ring, { borderRadius: size }, isTurn && styles.onTurn, isWinner && styles.winner]}
          >
            <Avatar
              uri={avatarUrl}
              label={displayName || 'Player'}
              userId={userId}
              size={size}
              avatarFrame={avatarFrame}
              animated={false}
            />
          </View>
          {isWinner && <Text style={styles.crown}>👑</Text>}
          {isDealer && <Text style={styles.dealer}>D</Text>}
          {isTurn && (
            <View style={styles.timer}>
              <TurnSecondsLabel
                turnExpiresAt={turnExpiresAt}
                defaultSec={TURN_SECONDS}
                style={styles.seconds}
              />
            </View>
          )}
        </View>
        <Text style={[styles.status, folded ? styles.fold : seen ? styles.seen : styles.blind]}>
          {folded ? 'FOLD' : seen ? 'SEEN' : 'BLIND'}
        </Text>
        {!folded && (
          <View style={styles.cards}>
            {shown.map((card, i) => (
              <DealtCard
                key={i}
                card={card}
                width={width}
                isWinner={isWinner}
                tilt={(i - 1) * 7}
                drop={i === 1 ? 0 : 3}
                overlap={i === 0 ? 0 : isMe ? 16 : 13}
                offset={offset}
                delay={dealOrder === undefined ? undefined : (i * 6 + dealOrder) * 70}
              />
            ))}
          </View>
        )}
        {isMe && handName && !folded && (
          <LinearGradient colors={[hues.gold[200], '#F0B429']} style={styles.hand}>
            <Text numberOfLines={1} style={styles.handText}>{`✨ ${handName.toUpperCase()}`}</Text>
          </LinearGradient>
        )}
        <View style={[styles.plate, isMe && styles.ownPlate, folded && styles.apart]}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <View style={styles.bet}>
            <CurrencyIcon type="coins" size={12} />
            <Text style={styles.coins}>{formatCompact(totalBet)}</Text>
          </View>
        </View>
      </View>
      {folded && <Text style={styles.stamp}>FOLDED</Text>}
      {bubble && (
        <Animated.View
          key={bubble}
          entering={FadeInDown.duration(180)}
          exiting={FadeOut}
          style={[styles.bubble, isMe && styles.ownBubble]}
        >
          <LinearGradient colors={['#FFF0B8', '#F5B82E']} style={styles.bubbleBody}>
            <Text numberOfLines={1} style={styles.bubbleText}>
              {bubble}
            </Text>
          </LinearGradient>
        </Animated.View>
      )}
    </View>
  );
}

interface DealtCardProps {
  /**
   * Undefined means face down.
   */
  card?: PlayingCard;
  width: number;
  isWinner: boolean;
  /** In degrees. */
  tilt: number;
  /**
   * Pixels by which the card sits lower. The outer two get 3 and the middle one 0, which together
   * with the tilt forms a fan.
   */
  drop: number;
  /**
   * Pixels of the card to the left that this one covers; 0 for the first.
   */
  overlap: number;
  offset: { x: number; y: number };
  /**
   * Milliseconds until the flight starts. Undefined puts the card in its place at once.
   */
  delay?: number;
}

/** A card that flies in from the middle of the table, and turns over as soon as the viewer may see it. */
function DealtCard({ card, width, isWinner, tilt, drop, overlap, offset, delay }: DealtCardProps) {
  // 0 is the middle of the table and 1 the seat.
  const flight = useSharedValue(delay === undefined ? 1 : 0);
  // Keeps the value from mounting, so a `dealOrder` that changes or disappears after the deal
  // doesn't start another flight.
  const firstDelay = useRef(delay);
  useEffect(() => {
    const wait = firstDelay.current;
    if (wait !== undefined)
      flight.set(withDelay(wait, withTiming(1, { duration: 340, easing: Easing.out(Easing.cubic) })));
  }, [flight]);
  // Horizontal scale of the card, 1 when at rest.
  const flip = useSharedValue(1);
  const isFaceUp = card !== undefined;
  // Holds the side shown before the current change. It starts with the current one, so a card that
  // mounts face up isn't turned over.
  const wasFaceUp = useRef(isFaceUp);
  useEffect(() => {
    if (isFaceUp && !wasFaceUp.current) {
      flip.set(0);
      // The face has already been exchanged at this point, so the card just widens from nothing.
      // The `back` easing carries it slightly beyond full width before it settles.
      flip.set(withTiming(1, { duration: 260, easing: Easing.out(Easing.back(1.4)) }));
    }
    wasFaceUp.current = isFaceUp;
  }, [flip, isFaceUp]);
  // For a seat at offset (100, 40), the card starts at (-100, -40) from its place, turned 160
  // degrees further than its final tilt. It is invisible at t = 0, or waiting cards would lie in
  // the middle. The shifts come before the rotation, as otherwise the path would be rotated too,
  // and the scale comes last so that it follows the card's own width.
  const motion = useAnimatedStyle(() => {
    const t = flight.get();
    return {
      opacity: t === 0 ? 0 : 1,
      transform: [
        { translateX: -offset.x * (1 - t) },
        { translateY: -offset.y * (1 - t) + drop },
        { rotate: `${tilt + (1 - t) * 160}deg` },
        { scaleX: flip.get() },
      ],
    };
  });
  return (
    <Animated.View style={[{ marginLeft: -overlap }, motion]}>
      <TeenPattiCard card={card} faceDown={!card} width={width} highlightWinning={isWinner} />
    </Animated.View>
  );
}

/**
 * `as const` keeps literal types such as 'absolute'. Widened to strings, they wouldn't fit a style
 * once spread into `dealer`.
 */
const badge = {
  position: 'absolute',
  overflow: 'hidden',
  textAlign: 'center',
  fontFamily: fonts.displayExtraBold,
} as const;

/**
 * The parts overlap through negative margins: the status covers the avatar's edge by 9, the hand
 * name reaches 20 up over the cards, and the plate moves up by 9. The `zIndex` values decide what
 * stays on top, so margins and layers belong together. `apart` and `ownPlate` override `plate`
 * because they come after it in the style array; the order in this object doesn't matter.
 */
const styles = StyleSheet.create({
  seat: { alignItems: 'center' },
  person: { alignItems: 'center' },
  head: { zIndex: 1, alignItems: 'center' },
  folded: { opacity: 0.35 },
  ring: { borderWidth: 2.5, borderColor: 'rgba(255, 231, 176, 0.4)' },
  onTurn: { borderColor: hues.gold[700], boxShadow: '0px 0px 16px rgba(255, 201, 60, 0.95)' },
  winner: { borderColor: hues.emerald[400], boxShadow: '0px 0px 18px rgba(52, 211, 153, 0.95)' },
  crown: { position: 'absolute', top: -18, fontSize: 20, lineHeight: 26 },
  dealer: {
    ...badge,
    top: -4,
    right: -8,
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 1.5,
    borderColor: hues.red[600],
    backgroundColor: hues.white,
    fontSize: 11,
    lineHeight: 16,
    color: hues.red[600],
  },
  timer: {
    position: 'absolute',
    top: 15,
    right: -20,
    zIndex: 3,
    paddingHorizontal: 5,
    borderRadius: 9,
    backgroundColor: hues.red[600],
  },
  seconds: { fontFamily: fonts.displayExtraBold, fontSize: 11, lineHeight: 17, color: hues.white },
  status: {
    zIndex: 2,
    marginTop: -9,
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    fontFamily: fonts.displayExtraBold,
    fontSize: 10,
    lineHeight: 16,
    color: hues.white,
  },
  fold: { backgroundColor: hues.slate[500] },
  seen: { backgroundColor: '#0E9F6E' },
  blind: { backgroundColor: '#F5B82E', color: colors.onGold },
  cards: { flexDirection: 'row', marginTop: -3 },
  hand: { zIndex: 2, marginTop: -20, marginBottom: 10, paddingHorizontal: 10, borderRadius: 10 },
  handText: { fontFamily: fonts.displayExtraBold, fontSize: 12, lineHeight: 19, color: colors.onGold },
  // Without cards between them, the name would cover the text above.
  apart: { marginTop: 2 },
  plate: {
    zIndex: 1,
    minWidth: 62,
    alignItems: 'center',
    marginTop: -9,
    paddingHorizontal: 8,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.35)',
    backgroundColor: 'rgba(7, 20, 22, 0.9)',
  },
  ownPlate: { flexDirection: 'row', justifyContent: 'center', gap: 7 },
  name: { maxWidth: 80, fontFamily: fonts.displayBold, fontSize: 11, lineHeight: 15, color: hues.white },
  bet: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  coins: { fontFamily: fonts.displayExtraBold, fontSize: 11, lineHeight: 15, color: hues.gold[500] },
  stamp: {
    position: 'absolute',
    top: 20,
    paddingHorizontal: 6,
    borderWidth: 2,
    borderRadius: 6,
    borderColor: hues.red[400],
    fontFamily: fonts.displayExtraBold,
    fontSize: 13,
    lineHeight: 18,
    letterSpacing: 1,
    color: hues.red[400],
    transform: [{ rotate: '-14deg' }],
  },
  bubble: {
    position: 'absolute',
    top: -14,
    zIndex: 5,
    boxShadow: '0px 3px 8px rgba(0, 0, 0, 0.5)',
    borderRadius: 11,
  },
  ownBubble: { top: 4 },
  bubbleBody: { paddingHorizontal: 9, borderRadius: 11 },
  bubbleText: { fontFamily: fonts.displayExtraBold, fontSize: 11, lineHeight: 19, color: colors.onGold },
});
