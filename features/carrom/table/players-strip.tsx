/*
 * Draws one card per player with face, name, colour dot and points. Order and points come from the
 * match state, while names, colours and robot flags come from `people`, joined by the id as a
 * string. The card whose turn it is grows, glows in the player's colour and counts down the
 * seconds; the others are dimmed. Each card is also a target for pranks, registered through
 * `cardRefs` and pressed through `onPressPlayer`.
 */
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrankTarget, ScorePop, TurnSecondsLabel } from '@/features/table-games/player-cards';
import { Face, type People } from '@/features/table-games/shot-match';
import type { CarromState, ServerTime } from '@/shared/wire/table-games';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * Default length of a turn, handed to the countdown next to the server's expiry time.
 */
const TURN_SECONDS = 20;

interface PlayersStripProps {
  state: CarromState;
  people: People;
  hostUserId?: string;
  turnUserId?: string;
  turnExpiresAt?: ServerTime | null;
  /** A shot is running, or the match is decided. */
  isPlaying: boolean;
  isCompact: boolean;
  /**
   * One map shared by all cards and owned by the parent, which can thus find a player's card on
   * the screen.
   */
  cardRefs: RefObject<Map<string, View>>;
  onPressPlayer?: (userId: string) => void;
}

/** The players and their points. */
export function PlayersStrip(props: PlayersStripProps) {
  const { state, people, hostUserId, turnUserId, turnExpiresAt, isPlaying, isCompact, cardRefs } = props;
  return (
    <View style={[styles.strip, isCompact && styles.compactStrip]}>
      {state.players.map(({ userId, score = 0 }) => {
        // The ids of the host, the turn and the user are strings and are compared with `===`, so a
        // numeric id from the state would never match without this.
        const id = String(userId);
        // The empty object covers a player who has a score but no entry in `people`; the card then
        // simply has no tag.
        const { isBot, isAutoPlaying } = people.playerOf(id) ?? {};
        // While nobody has the turn, `turnUserId` is undefined and all cards are dimmed. The
        // highlight below appends two hex digits to `color` as its opacity: `#ef4444` becomes
        // `#ef444440`, about 25 %. That needs colours written as `#rrggbb`; a short or named
        // colour would give an invalid value.
        const [name, color, isTurn] = [people.nameOf(id), people.colorOf(id), id === turnUserId];
        // A bot that is also marked as playing automatically stays a bot. The tag shares its place
        // with the countdown, so it is hidden during the player's turn until a shot runs.
        const tag = isBot ? '🤖 Bot' : isAutoPlaying ? '🤖 Robot' : null;
        return (
          <PrankTarget
            key={id}
            userId={id}
            name={name}
            isOwn={id === people.myUserId}
            cardRefs={cardRefs}
            onPress={props.onPressPlayer}
            style={[
              styles.card,
              isCompact && styles.compactCard,
              isTurn
                ? {
                    borderWidth: isCompact ? 2 : 3,
                    borderColor: color,
                    backgroundColor: `${color}40`,
                    boxShadow: `0px 0px 14px ${color}88`,
                    transform: [{ scale: isCompact ? 1.04 : 1.08 }],
                  }
                : styles.waiting,
            ]}
          >
            <View style={isCompact ? styles.compactFace : styles.face}>
              <Face people={people} userId={id} size={isCompact ? 30 : 40} isHost={id === hostUserId} />
            </View>
            <Text numberOfLines={1} style={styles.name}>
              {id === people.myUserId ? 'You' : name}
            </Text>
            <View style={styles.meta}>
              <View style={[styles.dot, { backgroundColor: color }]} />
              <ScorePop value={score} text={`${score} pts`} style={styles.score} />
              {isTurn && !isPlaying ? (
                <TurnSecondsLabel
                  turnExpiresAt={turnExpiresAt}
                  defaultSec={TURN_SECONDS}
                  style={[styles.seconds, { color }]}
                />
              ) : (
                tag && (
                  <Text numberOfLines={1} style={styles.tag}>
                    {tag}
                  </Text>
                )
              )}
            </View>
          </PrankTarget>
        );
      })}
    </View>
  );
}

/**
 * Cards share the row evenly up to their `maxWidth`. Four cards on a screen 360 wide have 360 - 20
 * - 30 = 310 between them, so 77.5 each; two cards stop at 88 and stay centred. The highlighted
 * card grows by a transform, which takes no space in the row and so doesn't push its neighbours
 * aside.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', justifyContent: 'center', gap: 10, paddingHorizontal: 10, paddingTop: 6 },
  compactStrip: { gap: 8, paddingTop: 3 },
  card: {
    flex: 1,
    maxWidth: 88,
    minWidth: 0,
    alignItems: 'center',
    paddingHorizontal: 2,
    paddingVertical: 5,
    borderRadius: 16,
  },
  // Leaves room for avatar frames, which are larger than the picture.
  face: { margin: 5 },
  compactFace: { margin: 3 },
  compactCard: { maxWidth: 76, paddingVertical: 2 },
  waiting: {
    opacity: 0.6,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.24)',
    backgroundColor: 'rgba(28, 10, 14, 0.76)',
  },
  name: {
    maxWidth: '100%',
    fontFamily: fonts.displayBold,
    fontSize: 11.5,
    lineHeight: 16,
    color: hues.white,
  },
  meta: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 3 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  score: { fontSize: 10.5, lineHeight: 14, fontWeight: '700', color: '#FFE9C4' },
  seconds: { fontSize: 10.5, lineHeight: 14, fontWeight: '900' },
  tag: { flexShrink: 1, fontSize: 9, lineHeight: 13, color: '#E6D6CF' },
});
