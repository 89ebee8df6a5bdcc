import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { useDeed } from '@/hooks/use-deed';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { putBack } from '../feed-rules';

interface TextFormProps {
  placeholder: string;
  maxLength: number;
  /** For moments. The field for comments has only one line. */
  multiline?: boolean;
  /** Sends the trimmed text. Call `onFound` if it turns out later that it was published. */
  send: (text: string, onFound: () => void) => Promise<unknown>;
  /** The query that contains the new text. */
  queryKey: string[];
}

/** A text field with a button. Puts the text back if it could not be sent. */
export function TextForm({ placeholder, maxLength, multiline, send, queryKey }: TextFormProps) {
  const { t } = useTranslation('moments');
  const [text, setText] = useState('');
  const post = (sent: string) => {
    // Clear the field for the next text.
    setText('');
    return send(sent, () => setText((typed) => (typed.trim() === sent ? '' : typed)));
  };
  const { busy, run } = useDeed(post, {
    changes: [queryKey],
    failure(error, sent) {
      setText((typed) => putBack(sent, typed));
      // It may have been posted, so the user should not simply post it again.
      if (isOutcomeUnknown(error)) showOutcome(error, 'Error');
    },
  });
  const words = text.trim();
  const submit = () => {
    if (words) void run(words);
  };
  return (
    <View style={[styles.form, multiline && styles.tall]}>
      <TextInput
        autoComplete="off"
        accessibilityLabel={placeholder}
        multiline={multiline}
        maxLength={maxLength}
        value={text}
        onChangeText={setText}
        onSubmitEditing={multiline ? undefined : submit}
        placeholder={placeholder}
        placeholderTextColor={colors.text.faint}
        style={[styles.input, multiline && styles.tallInput]}
      />
      <Pressable
        accessibilityLabel={t('post')}
        accessibilityState={{ busy }}
        onPress={submit}
        style={[styles.button, (busy || !words) && styles.dimmed]}
      >
        {busy ? (
          <ActivityIndicator size="small" color={colors.onGold} />
        ) : (
          <Text style={styles.buttonText}>{t('post')}</Text>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  form: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 8,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.violet,
  },
  tall: { alignItems: 'flex-end' },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 40,
    paddingHorizontal: 10,
    fontSize: 15,
    color: colors.text.bright,
  },
  tallInput: { minHeight: 72, paddingVertical: 8, lineHeight: 22, textAlignVertical: 'top' },
  button: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 20,
    backgroundColor: colors.accent.gold,
  },
  dimmed: { opacity: 0.55 },
  buttonText: { fontSize: 14.5, lineHeight: 21, fontWeight: '800', color: colors.onGold },
});
