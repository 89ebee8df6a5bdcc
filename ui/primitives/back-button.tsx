import { StyleSheet } from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { colors } from '../theme';

/** The back button for screens with a header of their own. */
export const BackButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Pressable accessibilityLabel={label} hitSlop={6} onPress={onPress} style={styles.disc}>
    <Icon name="chevron-back" size={22} />
  </Pressable>
);

const styles = StyleSheet.create({
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: colors.surface.soft,
  },
});
