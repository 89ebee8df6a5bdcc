/*
 * Draws a card for each entry of state.players, in the order of that list. The seats and groups
 * come from the PoolState, while People supplies names, colours, bot flags and the user's own id;
 * the two are joined by the player id as a string. The card whose id equals turnUserId stands out
 * from the dimmed others and shows its seconds while nothing is rolling. Presses and card views go
 * back to the caller through onPressPlayer and cardRefs.
 */
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { PrankTarget, TurnSecondsLabel } from '@/features/table-games/player-cards';
import { Face, type People } from '@/features/table-games/shot-match';
import type { PoolState, ServerTime } from '@/shared/wire/table-games';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { groupLine } from './groups';

/**
 * Goes to the seconds label as its default, next to an expiry time that may be null or absent.
 */
const TURN_SECONDS = 20;

interface PlayersStripProps {
  state: PoolState;
  people: People;
  hostUserId?: string;
  /**
   * When undefined, no id matches it, so every card is drawn as waiting.
   */
  turnUserId?: string;
  /** The balls are rolling, or the match has just been decided. */
  isPlaying: boolean;
  turnExpiresAt?: ServerTime | null;
  /**
   * One map from the caller, handed to each card unchanged.
   */
  cardRefs: RefObject<Map<string, View>>;
  onPressPlayer?: (userId: string) => void;
}

/** The players, side by side above the table. */
export function PlayersStrip({
  state,
  people,
  hostUserId,
  turnUserId,
  isPlaying,
  turnExpiresAt,
  cardRefs,
  onPressPlayer,
}: PlayersStripProps) {
  return (
    <View style={styles.strip}>
      {state.players.map((player) => {
        // The comparisons below use === against string ids, so the id has to be converted first; a
        // number would match none of them.
        const id = String(player.userId);
        // If playerOf finds nobody, both flags stay undefined and the group line gets no robot
        // suffix.
        const { isBot, isAutoPlaying } = people.playerOf(id) ?? {};
        // The accent gets two hex digits of opacity appended below, 40 for about 25% and 77 for
        // about 47%, so it must have the form #RRGGBB. A colour name or an rgb() string would
        // become invalid.
        const [name, accent, isTurn] = [people.nameOf(id), people.colorOf(id), id === turnUserId];
        return (
          <PrankTarget
            key={id}
            userId={id}
            name={name}
            isOwn={id === people.myUserId}
            cardRefs={cardRefs}
            onPress={onPressPlayer}
            style={[
              styles.card,
              isTurn
                ? {
                    borderWidth: 3,
                    borderColor: accent,
                    backgroundColor: `${accent}40`,
                    boxShadow: `0px 0px 14px ${accent}77`,
                    transform: [{ scale: 1.04 }],
                  }
                : styles.waiting,
            ]}
          >
            <View style={styles.face}>
              <Face people={people} userId={id} size={40} isHost={id === hostUserId} />
            </View>
            <View style={styles.who}>
              <View style={styles.title}>
                <Text numberOfLines={1} style={styles.name}>
                  {id === people.myUserId ? 'You' : name}
                </Text>
                {isTurn && !isPlaying && (
                  <TurnSecondsLabel
                    turnExpiresAt={turnExpiresAt}
                    defaultSec={TURN_SECONDS}
                    style={[styles.seconds, { color: accent }]}
                  />
                )}
              </View>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.group}>
                {groupLine(state, id) + (isBot ? '  🤖 Bot' : isAutoPlaying ? '  🤖 Robot' : '')}
              </Text>
            </View>
          </PrankTarget>
        );
      })}
    </View>
  );
}

/**
 * Zero minWidth on the card and its text column lets a long name be cut to one line instead of
 * widening the card. In the title row the name shrinks, so the seconds keep their place.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: 10, paddingHorizontal: 10 },
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minWidth: 0,
    paddingHorizontal: 8,
    paddingVertical: 5,
    borderRadius: 16,
    borderWidth: 2,
  },
  waiting: {
    opacity: 0.65,
    borderColor: 'rgba(255, 231, 176, 0.14)',
    backgroundColor: 'rgba(19, 9, 43, 0.74)',
  },
  // Leaves room for avatar frames, which extend beyond the picture.
  face: { margin: 3 },
  who: { flex: 1, minWidth: 0 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1, fontFamily: fonts.displayBold, fontSize: 13, lineHeight: 18, color: hues.white },
  group: { fontSize: 11, lineHeight: 15, color: hues.lilac[200] },
  seconds: { fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 20 },
});
