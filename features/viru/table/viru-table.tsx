/*
 * Lays out a running match from top to bottom: whose turn it is, which cards fit, the felt with
 * the piles and the opponents, the viewer's badge and the hand. All data and actions come from
 * `game`, and little is computed here beyond sizes and seats. `TableArea` measures the space that
 * the other rows leave over and shrinks the whole felt if that is too low. Spectators see the same
 * table from the seat of a player, without a hand. The views registered through `anchors` mark the
 * places of the piles, the seats and the hand.
 */
import { Image } from 'expo-image';
import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CarromCallouts } from '@/features/table-games/carrom-callouts';
import { exitOf } from '@/features/table-games/shot-match';
import { listOf } from '@/lib/api/json';
import type { ViruState } from '@/shared/wire/party-games';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { ViruHandFan } from '../cards/viru-hand-fan';
import { nameOf, seatColorOf, seatsAround, tagOf, VIRU_TABLE_COLORS } from '../match/players';
import type { ViruMatch } from '../match/use-viru-match';
import { ColorPicker } from './color-picker';
import { DirectionRing } from './direction-ring';
import { OneCardBanner, useOneCardCall } from './one-card';
import { OpponentHand } from './opponent-hand';
import { DiscardPile, DrawPile } from './piles';
import { SeatBadge, type ViruSeat } from './seat-badge';
import { matchHint, turnText } from './words';

/**
 * Used for the container and for the fan inside it, so that both have the same height.
 */
const FAN_HEIGHT = 166;
/** Screens below this height have no room to spare under the cards. */
const SHORT = 700;
/**
 * Narrower windows are treated as if they had this width, which keeps the card sizes from
 * shrinking further.
 */
const MIN_WIDTH = 280;
/** Tables below this height are scaled down as a whole. */
const MIN_HEIGHT = { duel: 345, group: 400 };

/**
 * About a quarter of the window, between 76 and 108: a width of 393 gives 94.3, 280 gives 67.2 and
 * thus 76, and 500 gives 120 and thus 108. Exported so that cards drawn outside the table can have
 * the same size as those on the pile.
 */
export function discardWidthIn(windowWidth: number): number {
  return Math.min(108, Math.max(76, Math.max(MIN_WIDTH, windowWidth) * 0.24));
}

/** The width of the cards in a hand, and the distance from one to the next (`overlap`). */
function handSizes(windowWidth: number, count: number) {
  const width = Math.max(MIN_WIDTH, windowWidth);
  // Cards shrink as the hand grows. At a width of 393, up to six cards are 393 / 5 = 78.6 wide,
  // seven are 393 / 5.25 = 74.9, and fourteen would be 37.4 but stop at 52.
  const cardWidth = Math.min(84, Math.max(52, width / Math.max(5, count * 0.75)));
  // The second value makes the hand exactly 48 narrower than the window: seven cards of 74.9 are
  // (393 - 48 - 74.9) / 6 = 45 apart, which is less than 65% of a card. The check of the count
  // avoids a division by zero for a single card and a negative distance for an empty hand.
  const overlap = count > 1 ? Math.min(cardWidth * 0.65, (width - 48 - cardWidth) / (count - 1)) : 0;
  return { width, cardWidth, overlap };
}

interface ViruTableProps {
  game: ViruMatch;
  userId: string;
  frames?: Record<string, string | null | undefined>;
}

/** A running match. */
export function ViruTable({ game, userId, frames }: ViruTableProps) {
  const { session, players, isMyTurn, anchors } = game;
  // There may be no state yet. The empty object and the defaults below let the table render with
  // no turn, no counts and no penalty.
  const state: ViruState = game.state ?? {};
  const { currentTurnUserId, cardCounts = {}, turnExpiresAt, stackingPenalty = 0 } = state;
  // Somebody who is not among the players is watching. `bottom` is then the first player instead
  // of the viewer, and it can be missing, which is checked before the badge is rendered.
  const { bottom, others, isWatching } = seatsAround(players, userId);
  const hand = isWatching ? [] : listOf(state.myHand);
  // Parallel to `hand`: the entry at an index belongs to the card at the same index. The fan and
  // the turn text both rely on this list, so they agree about what can be played.
  const playable = hand.map(game.canPlay);
  const window = useWindowDimensions();
  const sizes = handSizes(window.width, hand.length);
  // Hooks have to run in every render, so spectators are excluded by the last argument and not by
  // a condition around the call.
  const isOneCardCalled = useOneCardCall(game.state, userId, !isWatching);
  // The server removes players who have been away for too long.
  const exit = exitOf(players.find((player) => String(player.userId) === userId));

  // Gathers what a badge needs about one player. The viewer is called "You" and gets no tag. The
  // end of the turn is the same for all seats, because a badge ignores it unless it is that
  // player's turn.
  const seatOf = (id: string): ViruSeat => {
    const player = players.find((one) => String(one.userId) === id);
    return {
      userId: id,
      avatarUrl: player?.avatarUrl,
      name: id === userId ? 'You' : nameOf(player),
      frame: player?.avatarFrame ?? frames?.[id],
      host: id === session.match?.hostUserId,
      tag: player && id !== userId ? tagOf(player) : undefined,
      turnExpiresAt,
    };
  };
  const turnColor = seatColorOf(players, currentTurnUserId);
  const hint = isMyTurn ? matchHint(state) : null;
  // The hand itself is counted for the viewer, so the badge always agrees with the cards shown
  // below it. For spectators the count comes from the state, and a missing one becomes 0.
  const bottomCount = isWatching ? (bottom && cardCounts[bottom]) || 0 : hand.length;

  // The rows for banner and hint have fixed heights and are rendered even when empty, so the felt
  // does not jump when a text appears. The banner is hidden if the state names the viewer but
  // `isMyTurn` is false, as it would otherwise announce the viewer's own name like that of another
  // player. The anchor at the bottom is the badge for spectators and the hand for players.
  return (
    <View style={styles.fill}>
      <View style={styles.bannerRow}>
        {currentTurnUserId && (isMyTurn || currentTurnUserId !== userId) && (
          <View
            accessibilityLiveRegion="polite"
            style={[
              styles.banner,
              { borderColor: turnColor },
              isMyTurn && { backgroundColor: turnColor, boxShadow: `0px 0px 18px ${turnColor}` },
            ]}
          >
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.bannerText, { color: isMyTurn ? hues.white : turnColor }]}
            >
              {turnText(state, {
                isMyTurn,
                canPlay: playable.includes(true),
                turnName: nameOf(players.find((player) => String(player.userId) === currentTurnUserId)),
              })}
            </Text>
          </View>
        )}
      </View>
      <View style={styles.hintRow}>
        {hint && (
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.hint}>
            Match{' '}
            <Text
              style={[styles.hintColor, { color: VIRU_TABLE_COLORS[state.currentColor ?? ''] ?? hues.white }]}
            >
              {hint.color}
            </Text>
            {hint.rest}
          </Text>
        )}
      </View>

      <TableArea game={game} minHeight={others.length > 1 ? MIN_HEIGHT.group : MIN_HEIGHT.duel}>
        {others.map(({ side, userId: id }) => (
          <OpponentHand
            key={id}
            seat={seatOf(id)}
            side={side}
            count={cardCounts[id] ?? 0}
            active={id === currentTurnUserId}
            accent={seatColorOf(players, id)}
            anchorRef={anchors.at(id)}
          />
        ))}
        {stackingPenalty > 0 && (
          <Text numberOfLines={1} style={styles.stacking}>{`STACKING +${stackingPenalty}`}</Text>
        )}
        {isOneCardCalled && <OneCardBanner />}
      </TableArea>

      {bottom && (
        <View ref={isWatching ? anchors.at(bottom) : undefined} collapsable={false} style={styles.bottomSeat}>
          <SeatBadge
            seat={seatOf(bottom)}
            accent={seatColorOf(players, bottom)}
            isTurn={bottom === currentTurnUserId}
            count={bottomCount}
            horizontal
          />
        </View>
      )}
      {!isWatching && (
        <View
          ref={anchors.at('hand')}
          collapsable={false}
          style={[styles.hand, window.height < SHORT && styles.tight]}
        >
          {exit && <Text style={styles.exit}>{`${exit}. You are watching this table.`}</Text>}
          <ViruHandFan
            hand={hand}
            playable={playable}
            cardWidth={sizes.cardWidth}
            overlap={sizes.overlap}
            screenWidth={sizes.width}
            height={FAN_HEIGHT}
            enabled={isMyTurn}
            shakingCardId={game.shakingCardId}
            onPlay={game.play}
          />
        </View>
      )}
      {game.isChoosingColor && <ColorPicker onChoose={game.chooseColor} onCancel={game.keepWildCard} />}
    </View>
  );
}

interface TableAreaProps {
  game: ViruMatch;
  /**
   * Below this height the felt is scaled. It depends on the number of opponents, because a group
   * needs more room than a duel.
   */
  minHeight: number;
  children: React.ReactNode;
}

/** The felt with its two piles. The players are placed over it. */
function TableArea({ game, minHeight, children }: TableAreaProps) {
  const { state, stage, isMyTurn, anchors, callouts, sizeRef, draw } = game;
  const { currentColor = '', direction, topCard } = state ?? {};
  // The visible top card comes from `stage`, not from the state. The state's `topCard` is passed
  // to the pile separately as `next`, so a card can be known already while the pile still shows
  // the one before it.
  const discard = useSyncExternalStore(stage.subscribe, () => stage.getView().discard);
  // Null until the first layout. The felt is not rendered before that, because its size and scale
  // depend on this.
  const [area, setArea] = useState<{ width: number; height: number } | null>(null);
  const discardWidth = discardWidthIn(useWindowDimensions().width);
  // Never enlarges. With a height of 300 and a minimum of 400 the scale is 0.75: the felt is laid
  // out 300 / 0.75 = 400 high and then drawn at 300, so it fills the area exactly.
  const scale = area ? Math.min(1, area.height / minHeight) : 1;
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        setArea({ width: layout.width, height: layout.height });
        // Computed again from the new layout, because `scale` in this closure still belongs to the
        // area of the last render.
        const newScale = Math.min(1, layout.height / minHeight);
        // The size before scaling, which is the one that positions inside the felt refer to.
        sizeRef.current = { width: layout.width / newScale, height: layout.height / newScale };
        // A new layout can move or rescale the piles and the seats, so this runs after each one,
        // once the new size is stored.
        anchors.forget();
      }}
      style={styles.area}
    >
      {area && (
        <View
          style={[
            styles.table,
            leftToRight,
            { width: area.width / scale, height: area.height / scale, transform: [{ scale }] },
          ]}
        >
          <Image source={require('@/assets/games/viru/table.webp')} contentFit="fill" style={styles.felt} />
          <View style={styles.middle}>
            <DirectionRing
              color={VIRU_TABLE_COLORS[currentColor] ?? hues.white}
              reversed={direction === -1}
            />
          </View>
          <View style={[styles.middle, styles.piles]}>
            <DiscardPile
              card={discard}
              next={topCard}
              width={discardWidth}
              color={VIRU_TABLE_COLORS[currentColor] ?? hues.purple[500]}
              anchorRef={anchors.at('discard')}
            />
            <DrawPile
              size={discardWidth * 1.25}
              isMyTurn={isMyTurn}
              disabled={!isMyTurn}
              onDraw={draw}
              anchorRef={anchors.at('pile')}
            />
          </View>
          {children}
          <CarromCallouts ref={callouts} />
        </View>
      )}
    </View>
  );
}

/**
 * `transformOrigin` belongs to the scaling in `TableArea`: the felt is laid out larger than its
 * area and has to shrink towards the upper left corner. Around its centre, it would end up shifted
 * to the right and down. `middle` fills the felt twice, once for the ring and once for the piles,
 * so both share one centre. `tight` pulls the lower edge of the hand down by 24 on short screens,
 * which gives that room to the felt.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  bannerRow: { height: 46, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 14 },
  banner: {
    maxWidth: '100%',
    paddingHorizontal: 18,
    paddingVertical: 5,
    borderRadius: 18,
    borderWidth: 2,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  bannerText: { fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 21, letterSpacing: 0.4 },
  hintRow: { height: 22, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 14 },
  hint: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#F3E9FF' },
  hintColor: { fontWeight: '900' },
  area: { flex: 1, overflow: 'visible' },
  table: { position: 'absolute', left: 0, top: 0, transformOrigin: 'top left' },
  felt: { position: 'absolute', left: 4, right: 4, top: 0, bottom: 0 },
  middle: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  piles: { flexDirection: 'row', gap: 24, paddingLeft: 16 },
  stacking: {
    position: 'absolute',
    top: 14,
    alignSelf: 'center',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: hues.red[600],
    fontFamily: fonts.displayExtraBold,
    fontSize: 14,
    lineHeight: 20,
    color: hues.white,
  },
  bottomSeat: { alignSelf: 'center', marginTop: 2 },
  hand: { height: FAN_HEIGHT },
  exit: { paddingTop: 18, fontSize: 14, lineHeight: 20, color: '#F3E9FF', textAlign: 'center' },
  tight: { marginBottom: -24 },
});
