import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { colors, ZefaTokens } from '@/ui/theme';

const LONGEST_QUESTION = 1000;

interface Props {
  input: string;
  onChange: (text: string) => void;
  canSend: boolean;
  onSend: () => void;
  onFocus: () => void;
}

export function QuestionBar({ input, onChange, canSend, onSend, onFocus }: Props) {
  const { t } = useTranslation('settings');
  return (
    <View style={styles.bar}>
      <TextInput
        autoComplete="off"
        accessibilityLabel={t('supportAskPlaceholder')}
        placeholder={t('supportAskPlaceholder')}
        placeholderTextColor={ZefaTokens.colors.textMuted}
        selectionColor={colors.accent.gold}
        value={input}
        onChangeText={onChange}
        onFocus={onFocus}
        multiline
        maxLength={LONGEST_QUESTION}
        style={styles.input}
      />
      <Pressable accessibilityLabel="Send" disabled={!canSend} onPress={onSend} style={styles.send}>
        <Icon name="send" size={20} color="#1d0b36" />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, paddingHorizontal: 16, paddingTop: 10 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 44,
    maxHeight: 100,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
    fontSize: 15,
    lineHeight: 20,
    color: colors.text.primary,
  },
  send: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.accent.gold,
  },
});
