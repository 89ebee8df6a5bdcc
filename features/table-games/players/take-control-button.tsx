import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

interface TakeControlButtonProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Shown while the server plays for a user who has missed turns. */
export const TakeControlButton = ({ onPress, style }: TakeControlButtonProps) => (
  <Pressable onPress={onPress} style={[styles.button, style]}>
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
      🤖 Robot is playing for you · TAP TO TAKE CONTROL
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  button: {
    alignSelf: 'center',
    maxWidth: '94%',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: '#93C5FD',
    backgroundColor: '#1D4ED8',
    boxShadow: '0px 4px 16px rgba(37, 99, 235, 0.6)',
  },
  text: { fontFamily: fonts.displayBold, fontSize: 12, lineHeight: 17, color: hues.white },
});
