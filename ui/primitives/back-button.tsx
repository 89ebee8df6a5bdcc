import { StyleSheet } from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { colors } from '../theme';

/** The usual back button. Those on pictures have a look of their own. */
export const BackButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={12}
    onPress={onPress}
    pressedOpacity={0.7}
    style={styles.disc}
  >
    <Icon name="chevron-back" size={24} />
  </Pressable>
);

const styles = StyleSheet.create({
  disc: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: colors.surface.soft,
  },
});
