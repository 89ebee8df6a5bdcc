/*
 * Draws the two piles of the table: the played cards, and the deck that the player taps to draw.
 * The discard pile keeps a short list of cards itself, because the parent passes just the current
 * top card and the one about to land. Both piles hand a view to `anchorRef`, which gives the
 * caller the box of the cards without the dot or the label around it. The rules of the game stay
 * outside: when a tap is allowed and what it does come in as props.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ViruCard as Card } from '@/shared/wire/party-games';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { faceName } from '../cards/faces';
import { CARD_RATIO, ViruCard } from '../cards/viru-card';

const DECKS = {
  plain: require('@/assets/games/viru/deck.webp'),
  lit: require('@/assets/games/viru/deck_lit.webp'),
};
/** How many cards are visible under the top one. */
const MAX_COVERED = 3;
/** The angle of a covered card. Derived from its id, so that it stays the same. */
const leanOf = ({ id }: Card) =>
  ((Array.from(id).reduce((sum, c) => sum + c.charCodeAt(0), 0) * 7) % 25) - 12;

interface DiscardPileProps {
  card: Card | null;
  /** The card played last. While it is flying, it is rendered here invisibly, so that its image loads in time. */
  next?: Card;
  width: number;
  color: string;
  anchorRef: (view: View | null) => void;
}

/** The played cards, at slightly different angles. */
export function DiscardPile({ card, next, width, color, anchorRef }: DiscardPileProps) {
  // Oldest first, so the last entry is the top card. The top card lies straight and the covered
  // ones are tilted: an id whose character codes sum to 101 gives 707 % 25 - 12 = -5 degrees.
  const [laid, setLaid] = useState<Card[]>([]);
  // Setting state while rendering makes React start again with the new list before it renders the
  // children. This ends after one round, because the last id then equals the id of `card`, or both
  // are undefined.
  if (laid.at(-1)?.id !== card?.id) {
    // When a card is taken back, the previous one is on top again.
    const index = laid.findIndex(({ id }) => id === card?.id);
    // From [a, b, c, d], a new card e gives [b, c, d, e], and going back to b gives [a, b].
    // Without a card the pile is emptied.
    setLaid(!card ? [] : index >= 0 ? laid.slice(0, index + 1) : [...laid.slice(-MAX_COVERED), card]);
  }
  // Once `next` has landed it is part of `laid`. Its key stays the same, so the view that was
  // invisible is kept and merely shown.
  const isFlying = next && !laid.some(({ id }) => id === next.id);
  return (
    <View style={styles.discard}>
      <View
        ref={anchorRef}
        collapsable={false}
        accessible
        accessibilityLabel={card ? `Discard pile: ${faceName(card)}` : undefined}
        style={{ width, height: width * CARD_RATIO }}
      >
        {(isFlying ? [...laid, next] : laid).map((one, i) => (
          <View
            key={one.id}
            style={[
              styles.laid,
              i < laid.length - 1 && { transform: [{ rotate: `${leanOf(one)}deg` }] },
              one === next && isFlying && styles.flying,
            ]}
          >
            <ViruCard color={one.color} value={one.value} width={width} />
          </View>
        ))}
      </View>
      <View style={[styles.dot, { backgroundColor: color, boxShadow: `0px 0px 10px ${color}` }]} />
    </View>
  );
}

interface DrawPileProps {
  size: number;
  isMyTurn: boolean;
  disabled: boolean;
  onDraw: () => void;
  anchorRef: (view: View | null) => void;
}

export const DrawPile = ({ size, isMyTurn, disabled, onDraw, anchorRef }: DrawPileProps) => (
  <Pressable
    accessibilityLabel="Draw a card"
    disabled={disabled}
    onPress={onDraw}
    style={({ pressed }) => [styles.draw, pressed && styles.pressed]}
  >
    <View ref={anchorRef} collapsable={false} style={{ width: size, height: size }}>
      <Image source={isMyTurn ? DECKS.lit : DECKS.plain} contentFit="contain" style={styles.fill} />
    </View>
    {isMyTurn && <Text style={styles.label}>DRAW</Text>}
  </Pressable>
);

/**
 * `laid` takes the cards out of the layout, so that they lie on top of each other.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  discard: { alignItems: 'center', gap: 8 },
  laid: { position: 'absolute' },
  flying: { opacity: 0 },
  dot: { width: 16, height: 16, borderRadius: 8, borderWidth: 2, borderColor: hues.white },
  draw: { alignItems: 'center' },
  pressed: { transform: [{ scale: 0.95 }] },
  label: {
    position: 'absolute',
    bottom: -14,
    fontFamily: fonts.displayExtraBold,
    fontSize: 14,
    lineHeight: 20,
    letterSpacing: 1,
    color: hues.gold[300],
    textShadowColor: 'rgba(0, 0, 0, 0.9)',
    textShadowRadius: 4,
  },
});
