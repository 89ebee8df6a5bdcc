/*
 * Shows one player as a small badge with avatar, name and a line of text below the name. That line
 * is a countdown during the player's turn, and otherwise the tag or the number of cards. The badge
 * knows nothing about the match: the caller builds the seat and decides whose turn it is.
 */
import { StyleSheet, View } from 'react-native';
import { TurnSecondsLabel } from '@/features/table-games/player-cards';
import type { ServerTime } from '@/shared/wire/table-games';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * Passed to the countdown as its default length.
 */
const TURN_SECONDS = 14;

export interface ViruSeat {
  userId: string;
  avatarUrl?: string | null;
  name: string;
  frame?: string | null;
  host: boolean;
  /** "Bot", or "Robot" while the server plays for somebody. */
  tag?: string;
  /**
   * The end of the current turn. It may be set for players who are not playing right now, because
   * it is read only if `isTurn` is true.
   */
  turnExpiresAt?: ServerTime;
}

interface SeatBadgeProps {
  seat: ViruSeat;
  /**
   * Must be a hex colour with six digits, because two digits for the opacity are appended to it:
   * #ff0000 becomes #ff000055, which is about a third opaque.
   */
  accent: string;
  isTurn: boolean;
  count?: number;
  horizontal?: boolean;
}

/** A player, and the remaining time of their turn. */
export function SeatBadge({ seat, accent, isTurn, count, horizontal = false }: SeatBadgeProps) {
  const { userId, avatarUrl, name, frame, host, tag, turnExpiresAt } = seat;
  // The tag wins over the count, so a bot with 4 cards shows its tag. A count of 0 still gives "0
  // cards", and without tag and count there is no line.
  const line = tag ?? (count === undefined ? undefined : `${count} cards`);
  return (
    <View
      style={[
        styles.badge,
        horizontal ? styles.row : styles.column,
        isTurn
          ? { borderColor: accent, backgroundColor: `${accent}55`, boxShadow: `0px 0px 14px ${accent}` }
          : styles.waiting,
      ]}
    >
      <View>
        <Avatar uri={avatarUrl} label={name} userId={userId} size={32} avatarFrame={frame} animated={false} />
        {host && <Text style={styles.crown}>👑</Text>}
      </View>
      <View style={horizontal ? styles.words : styles.wordsBelow}>
        <Text numberOfLines={1} maxFontSizeMultiplier={1.15} style={styles.name}>
          {name}
        </Text>
        {isTurn ? (
          <TurnSecondsLabel
            turnExpiresAt={turnExpiresAt}
            defaultSec={TURN_SECONDS}
            style={[styles.seconds, { color: accent }]}
          />
        ) : (
          line && <Text style={styles.line}>{line}</Text>
        )}
      </View>
    </View>
  );
}

/**
 * The border has its full width even while it is transparent. A turn changes just its colour, so
 * the badge keeps its size and nothing around it moves.
 */
const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    borderWidth: 3,
    borderColor: 'transparent',
    borderRadius: 16,
    backgroundColor: 'rgba(12, 4, 28, 0.62)',
  },
  column: { width: 74, paddingVertical: 4 },
  row: { flexDirection: 'row', gap: 8, paddingVertical: 2, paddingHorizontal: 10 },
  waiting: { opacity: 0.75 },
  crown: { position: 'absolute', top: -9, right: -7, fontSize: 13, lineHeight: 18 },
  words: { alignItems: 'flex-start' },
  wordsBelow: { alignSelf: 'stretch', alignItems: 'center', paddingHorizontal: 2 },
  name: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: hues.white },
  seconds: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 14,
    lineHeight: 18,
    textShadowColor: 'rgba(0, 0, 0, 0.9)',
    textShadowRadius: 3,
  },
  line: { fontSize: 11, lineHeight: 15, color: '#E5DAF7' },
});
