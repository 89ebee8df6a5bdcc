import { StyleSheet, View } from 'react-native';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import { Icon } from '@/ui/icon';
import { colors } from '@/ui/theme';

export const Tick = ({ isOn }: { isOn: boolean }) => (
  <View style={[styles.box, isOn && styles.on]}>
    {isOn && <Icon name="checkmark" size={15} color={colors.text.bright} />}
  </View>
);

const styles = StyleSheet.create({
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    borderWidth: 2,
    borderColor: colors.border.bright,
  },
  on: {
    borderColor: chatDarkTheme.ownBubbleGradient[0],
    backgroundColor: chatDarkTheme.ownBubbleGradient[0],
  },
});
