/*
 * Draws the table from one set of props: felt, pot, stake, status line and seats. The outer view
 * is rendered first just to be measured, and the content follows once its size is known.
 * Everything inside is laid out in unscaled units for a height of TABLE_HEIGHT, then shrunk by a
 * single transform. Players are put into viewing order once, and both the seats and the thrown
 * chips take their offsets from the index in that order, so the two agree on where a player sits.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScorePop } from '@/features/table-games/player-cards';
import { formatCompact } from '@/lib/format-compact';
import type { PlayingCard, TeenPattiMove } from '@/shared/wire/party-games';
import type { ServerTime } from '@/shared/wire/table-games';
import { CurrencyIcon } from '@/ui/currency-icon';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { offsetOfSeat, placeOf, seatOrder, TABLE_HEIGHT, type TeenPattiSeat } from '../match/seats';
import { chipCount, PotChips, ThrownChips } from './chips';
import { Seat } from './seat';
import { useActionBubbles } from './use-action-bubbles';
import { liveText } from './words';

interface TeenPattiTableProps {
  players: readonly TeenPattiSeat[];
  currentTurnUserId?: string;
  pot: number;
  /**
   * Used for the chip count of the pot, the stake label, and as the amount of a move that carries
   * none.
   */
  currentStake: number;
  myUserId: string;
  /**
   * The viewer's own hand. It replaces the cards of the viewer's seat once it holds exactly three.
   */
  myCards?: readonly PlayingCard[];
  myHandName?: string;
  turnExpiresAt?: ServerTime | null;
  dealerUserId?: string;
  isRoundOver?: boolean;
  /**
   * Can name several players. Each seat listed here is marked as a winner, while the status line
   * names just the first match in the order of players.
   */
  winnerUserIds?: readonly string[];
  winningHandName?: string;
  /**
   * Here its presence alone matters: it shows the notice and changes the status line. Who has to
   * answer makes no difference to the table.
   */
  sideshowPending?: { toUserId: string };
  roundCount?: number;
  /**
   * The bubble effect depends on this object's identity, so an equal but newly created object
   * shows the bubble again and restarts its timeout.
   */
  lastAction?: TeenPattiMove;
}

/**
 * A shared default, so that a missing winner list is the same array on each render.
 */
const NOBODY: readonly string[] = [];

/** The table with the pot and the players. */
export function TeenPattiTable(props: TeenPattiTableProps) {
  const {
    players,
    currentTurnUserId,
    pot,
    currentStake,
    myUserId,
    myCards,
    myHandName,
    turnExpiresAt,
    dealerUserId,
    isRoundOver = false,
    winnerUserIds = NOBODY,
    winningHandName,
    sideshowPending,
    roundCount = 1,
    lastAction,
  } = props;
  // Null until the first layout event. The outer view has to be rendered even then, because its
  // onLayout is what supplies the size.
  const [area, setArea] = useState<{ width: number; height: number } | null>(null);
  // A changed stake also reruns the effect in this hook, so the last move's bubble can be written
  // again with the new amount.
  const bubbles = useActionBubbles(lastAction, currentStake);
  // Deals the cards with an animation only if the table opens before the first move. Until then, the last action is
  // the "boot", the stake with which everybody starts.
  const [isDealing] = useState(() => !isRoundOver && lastAction?.action === 'boot');

  // The viewer comes first if seated: for a, b, c and viewer b the order is b, c, a. The index in
  // this list, not the one in players, decides the place on screen.
  const seats = seatOrder(players, myUserId);
  // With three or four players, seats at half height leave less room for the pot.
  const isNarrow = seats.length === 3 || seats.length === 4;
  // Capped at 1, so a tall area never enlarges the table. An area of 80% of TABLE_HEIGHT gives
  // 0.8.
  const scale = area ? Math.min(1, area.height / TABLE_HEIGHT) : 1;
  // Divided by the scale so that the shrunk table still fills the full width: an area 360 wide at
  // scale 0.8 needs 450 units, drawn as 450 * 0.8 = 360. Seat offsets must use this width, not the
  // measured one, because they are scaled as well.
  const width = area ? area.width / scale : 0;
  const bets = Object.fromEntries(players.map(({ userId, totalBet }) => [userId, totalBet]));
  const cardsOf = (seat: TeenPattiSeat) =>
    seat.userId === myUserId && myCards?.length === 3 ? myCards : seat.cards;

  // The top offset centres the table in spare height: with 100 left over it starts at 50. When the
  // table has been shrunk to fit, nothing is left over and it starts at 0.
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setArea({ width: layout.width, height: layout.height })}
      style={styles.area}
    >
      {area && (
        <View
          style={[
            styles.table,
            leftToRight,
            { width, transform: [{ scale }], top: Math.max(0, (area.height - TABLE_HEIGHT * scale) / 2) },
          ]}
        >
          <Image
            source={require('@/assets/games/teen-patti/table_felt.webp')}
            contentFit="fill"
            style={styles.felt}
          />
          <View style={styles.center}>
            <Text style={styles.round}>{`ROUND ${roundCount}`}</Text>
            <View style={styles.chips}>
              <PotChips count={chipCount(pot, currentStake)} />
              <ThrownChips
                bets={bets}
                offsetOf={(userId) =>
                  offsetOfSeat(
                    seats.findIndex((seat) => seat.userId === userId),
                    seats.length,
                    width,
                  )
                }
              />
            </View>
            <View style={styles.pot}>
              <Text style={styles.potLabel}>TOTAL POT</Text>
              <CurrencyIcon type="coins" size={20} />
              <ScorePop text={formatCompact(pot)} value={pot} style={styles.potCoins} />
            </View>
            <Text style={styles.stake}>{`CHAAL: ${formatCompact(currentStake)}`}</Text>
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              accessibilityLiveRegion="polite"
              style={[styles.live, { maxWidth: isNarrow ? 172 : 240 }]}
            >
              {liveText({
                players,
                myUserId,
                currentTurnUserId,
                currentStake,
                roundCount,
                isRoundOver,
                winnerUserIds,
                winningHandName,
                isSideshowPending: !!sideshowPending,
                lastAction,
              })}
            </Text>
            {isRoundOver && winningHandName && (
              <Text style={[styles.notice, styles.golden]}>{`🏆 ${winningHandName}`}</Text>
            )}
            {sideshowPending && (
              <Text style={[styles.notice, styles.blue]}>{'⚔\uFE0F Sideshow in progress...'}</Text>
            )}
          </View>
          {seats.map((seat, index) => {
            // A place with neither left nor right gets the centered style, which stretches its box
            // over the full width and lets touches pass through.
            const place = placeOf(index, seats.length);
            const isMe = seat.userId === myUserId;
            // The turn mark is dropped for a folded seat and after the round, even if the current
            // turn still names that player. The deal order is the index in viewing order, passed
            // on just when the table opened during the boot.
            return (
              <View
                key={seat.userId}
                style={[styles.seat, place, !('left' in place || 'right' in place) && styles.centered]}
              >
                <Seat
                  seat={seat}
                  isMe={isMe}
                  cards={cardsOf(seat)}
                  handName={isMe ? myHandName : undefined}
                  isTurn={seat.userId === currentTurnUserId && !seat.folded && !isRoundOver}
                  isWinner={winnerUserIds.includes(seat.userId)}
                  isDealer={seat.userId === dealerUserId}
                  turnExpiresAt={turnExpiresAt}
                  bubble={bubbles[seat.userId]}
                  offset={offsetOfSeat(index, seats.length, width)}
                  dealOrder={isDealing ? index : undefined}
                />
              </View>
            );
          })}
        </View>
      )}
    </View>
  );
}

/**
 * Spread first into the styles below, so they can override it. The const assertion keeps 'hidden'
 * and 'center' as literal types, which the style types require.
 */
const pill = {
  paddingHorizontal: 10,
  borderRadius: 10,
  overflow: 'hidden',
  fontFamily: fonts.displayExtraBold,
  textAlign: 'center',
} as const;

/**
 * The table scales from its top left corner; scaling around the middle would move it away from
 * left 0 and break the width calculation. The center box ends 26 above the lower edge, which lifts
 * its content by 13, and it ignores touches because it covers the table.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  table: { position: 'absolute', left: 0, height: TABLE_HEIGHT, transformOrigin: 'top left' },
  felt: { position: 'absolute', left: 2, right: 2, top: 0, bottom: 0 },
  center: {
    position: 'absolute',
    inset: 0,
    bottom: 26,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    pointerEvents: 'none',
  },
  round: {
    ...pill,
    marginBottom: -14,
    fontSize: 10,
    lineHeight: 16,
    letterSpacing: 1,
    color: hues.gold[200],
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  chips: { alignItems: 'center', justifyContent: 'center', marginTop: -8, marginBottom: -10 },
  pot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: '#E9AE3A',
    backgroundColor: 'rgba(4, 18, 16, 0.88)',
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.35)',
  },
  potLabel: { fontFamily: fonts.displayBold, fontSize: 10, lineHeight: 15, color: hues.gold[200] },
  potCoins: { fontFamily: fonts.displayExtraBold, fontSize: 19, lineHeight: 26, color: hues.gold[500] },
  stake: { ...pill, fontSize: 11, lineHeight: 17, color: hues.white, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  live: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#F2FFF8', textAlign: 'center' },
  notice: { ...pill, fontSize: 12, lineHeight: 20 },
  golden: { backgroundColor: '#F5B82E', color: colors.onGold },
  blue: { backgroundColor: hues.blue[600], color: hues.white },
  seat: { position: 'absolute' },
  centered: { left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
});
