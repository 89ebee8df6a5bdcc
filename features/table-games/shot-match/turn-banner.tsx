/*
 * Shows one line of text in a pill that has the colour of the player whose turn it is, and words
 * that line for the turns of others. The component holds no state: the caller passes the finished
 * line and says whether the turn is the user's own.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { isRobot } from '../players/use-player-frames';
import type { People } from './people';

/** The text while another player is about to shoot. */
export const othersTurn = (userId: string, people: People): string =>
  people.nameOf(userId).toUpperCase() + (isRobot(userId) ? ' IS AIMING…' : "'S TURN");

interface TurnBannerProps {
  line: string;
  /** Colour of the player whose turn it is. */
  color: string;
  /**
   * Fills the pill with the colour and makes the text white; otherwise the colour is left to the
   * border and the text.
   */
  isMine: boolean;
  height: number;
}

/**
 * `color` has to be a six-digit hex value, because the glow appends an alpha to it: #ff0000
 * becomes #ff000099.
 */
export const TurnBanner = ({ line, color, isMine, height }: TurnBannerProps) => (
  <View style={[styles.row, { height }]}>
    <View
      accessibilityLiveRegion="polite"
      style={[
        styles.pill,
        { borderColor: color, backgroundColor: isMine ? color : 'rgba(0, 0, 0, 0.4)' },
        isMine && { boxShadow: `0px 0px 16px ${color}99` },
      ]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={1.2}
        style={[styles.text, { color: isMine ? hues.white : color }]}
      >
        {line}
      </Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  row: { alignItems: 'center', justifyContent: 'center' },
  pill: { maxWidth: '94%', paddingHorizontal: 14, paddingVertical: 4, borderRadius: 16, borderWidth: 2 },
  text: { fontFamily: fonts.displayBold, fontSize: 12.5, lineHeight: 18, textAlign: 'center' },
});
