/*
 * Draws a playing card, either its face or an ornamental back, at a size given by the caller.
 * Nearly all measures are fractions of the width, so a card keeps its proportions when scaled. The
 * outer view owns the size, the rounded clipping and the spoken label, and the face or back fills
 * it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { PlayingCard } from '@/shared/wire/party-games';
import { Text } from '@/ui/text';
import { fonts } from '@/ui/theme';
import { cardName, rankLabel, suitColor, suitShape } from './suits';

interface TeenPattiCardProps {
  /**
   * Without a card the back is shown, even if faceDown is false.
   */
  card?: PlayingCard;
  faceDown?: boolean;
  width?: number;
  /**
   * Defaults to 1.4 times the width, rounded: 64 gives 90. A custom height changes the outline,
   * but text and symbols still follow the width.
   */
  height?: number;
  highlightWinning?: boolean;
}

/**
 * memo compares props by identity, so a new card object with the same rank and suit still renders
 * again.
 */
export const TeenPattiCard = memo(function TeenPattiCard({
  card,
  faceDown = false,
  width = 64,
  height = Math.round(width * 1.4),
  highlightWinning = false,
}: TeenPattiCardProps) {
  // Also decides the label, so a screen reader does not give away a card that lies face down.
  const isFaceUp = card && !faceDown;
  return (
    <View
      accessible
      accessibilityLabel={isFaceUp ? cardName(card) : 'Card face down'}
      style={[styles.card, { width, height, borderRadius: width * 0.12 }, highlightWinning && styles.winning]}
    >
      {isFaceUp ? <Face card={card} width={width} /> : <Back width={width} />}
    </View>
  );
});

function Face({ card: { rank, suit }, width }: { card: PlayingCard; width: number }) {
  const color = suitColor(suit);
  // One drawing serves the corners and the middle. At a width of 64 the symbols are about 14 and
  // 36 wide.
  const sign = (size: number) => (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path d={suitShape(suit)} fill={color} />
    </Svg>
  );
  const fontSize = width * 0.34;
  // This element is placed twice, the second time turned by 180 degrees, so both corners always
  // match.
  const corner = (
    <>
      <Text
        allowFontScaling={false}
        style={[styles.rank, { color, fontSize, lineHeight: fontSize * 1.12, letterSpacing: -width * 0.015 }]}
      >
        {rankLabel(rank)}
      </Text>
      {sign(width * 0.22)}
    </>
  );
  // The turned corner uses left as its right and top as its bottom, which keeps the two at equal
  // distances from their edges.
  const inset = { left: width * 0.06, top: width * 0.03 };
  return (
    <LinearGradient colors={['#FFFFFF', '#FBF6EC', '#EFE6D6']} style={styles.fill}>
      <View style={styles.middle}>{sign(width * 0.56)}</View>
      <View style={[styles.corner, inset]}>{corner}</View>
      <View style={[styles.corner, styles.turned, { right: inset.left, bottom: inset.top }]}>{corner}</View>
    </LinearGradient>
  );
}

/**
 * The view box is centred on 0, so rotate() turns around the middle. Each path has two opposite
 * petals, and four turns of 45 degrees make a star of eight. The border does not get thinner than
 * 1.5: a width of 40 would give 1.4, while 64 gives 2.24.
 */
const Back = ({ width }: { width: number }) => (
  <LinearGradient
    colors={['#1e1b4b', '#0f172a', '#1e1b4b']}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 1 }}
    style={[
      styles.fill,
      styles.frame,
      { borderWidth: Math.max(1.5, width * 0.035), borderRadius: width * 0.12 },
    ]}
  >
    <View style={[styles.inner, { inset: width * 0.06, borderRadius: width * 0.06 }]} />
    <View style={styles.middle}>
      <Svg width={width * 0.72} height={width * 0.72} viewBox="-24 -24 48 48">
        {[0, 45, 90, 135].map((turn) => (
          <Path
            key={turn}
            d="M0 -21Q5 -8 0 0Q-5 -8 0 -21zM0 21Q5 8 0 0Q-5 8 0 21z"
            fill="#F5C04A"
            fillOpacity={0.3}
            transform={`rotate(${turn})`}
          />
        ))}
        <Path d="M0 -12L9 0L0 12L-9 0z" fill="#F5C04A" />
        <Path d="M0 -12L0 12L-9 0z" fill="#FFE9A8" fillOpacity={0.55} />
      </Svg>
    </View>
  </LinearGradient>
);

/**
 * The clipping of `card` rounds the gradients, which have square corners on the face. `winning` is
 * applied after it, so its glow replaces the dark shadow instead of adding to it.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.45)' },
  winning: {
    borderWidth: 2,
    borderColor: '#f59e0b',
    boxShadow: '0px 0px 12px rgba(245, 158, 11, 0.9)',
  },
  fill: { flex: 1 },
  middle: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  corner: { position: 'absolute', alignItems: 'center' },
  turned: { transform: [{ rotate: '180deg' }] },
  rank: { fontFamily: fonts.displayExtraBold, textAlign: 'center' },
  frame: { borderColor: '#D9A441' },
  inner: { position: 'absolute', borderWidth: 1, borderColor: 'rgba(245, 192, 74, 0.45)' },
});
