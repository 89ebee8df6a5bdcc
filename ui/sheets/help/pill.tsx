import { StyleSheet } from 'react-native';
import { Text } from '../../text';
import { colors, ZefaTokens } from '../../theme';

interface PillProps {
  text: string;
  maxFontSizeMultiplier?: number;
}

/** The small golden badge after a title. */
export const Pill = ({ text, maxFontSizeMultiplier }: PillProps) => (
  <Text numberOfLines={1} maxFontSizeMultiplier={maxFontSizeMultiplier} style={styles.pill}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  pill: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: colors.surface.gold,
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
    color: ZefaTokens.colors.goldLight,
  },
});
