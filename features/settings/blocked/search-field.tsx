/*
 * Draws a search box that keeps no text of its own: the parent has to store what onChange reports
 * and pass it back as text, or the typing is undone.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { colors, ZefaTokens } from '@/ui/theme';

interface Props {
  text: string;
  placeholder: string;
  onChange: (text: string) => void;
}

/**
 * Correction and capitals are off so that the keyboard doesn't alter a typed name. The placeholder
 * doubles as the label for screen readers.
 */
export const SearchField = ({ text, placeholder, onChange }: Props) => (
  <View style={styles.box}>
    <Icon name="search" size={18} color={ZefaTokens.colors.textMuted} />
    <TextInput
      accessibilityLabel={placeholder}
      placeholder={placeholder}
      placeholderTextColor={ZefaTokens.colors.textMuted}
      selectionColor={colors.accent.gold}
      value={text}
      onChangeText={onChange}
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="search"
      style={styles.input}
    />
  </View>
);

/**
 * The radius of 23 is half the height of 46, which rounds the ends fully.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 46,
    marginHorizontal: 16,
    marginTop: 4,
    paddingHorizontal: 14,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 15,
    color: colors.text.primary,
  },
});
