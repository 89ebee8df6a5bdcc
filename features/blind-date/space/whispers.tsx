import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { useTypedText } from '@/hooks/use-typed-text';
import { useKeyboardState } from '@/lib/platform/keyboard';
import { Icon } from '@/ui/icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues, radii } from '@/ui/theme';
import type { DateLine } from './use-date';

const MAX_LENGTH = 200;

/** A text chat during the date. Nothing is stored. */
export function Whispers({ lines, onSay }: { lines: DateLine[]; onSay: (text: string) => void }) {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = stylesFor(scale);
  const [text, setText, newestText] = useTypedText();
  const isTyping = useKeyboardState((state) => state.isVisible);
  const inset = useBottomInset(12);
  const isEmpty = text.trim() === '';
  const send = () => {
    const line = newestText();
    if (!line.trim()) return;
    setText('');
    onSay(line);
  };
  return (
    <View style={[styles.dock, { paddingBottom: isTyping ? 4 : inset }]}>
      <ScrollView
        style={styles.list}
        contentContainerStyle={styles.lines}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        {lines.map(({ id, text: words, isSelf, failed }) => (
          <View key={id} style={[styles.bubble, isSelf && styles.own]}>
            <Text style={styles.words}>{words}</Text>
            {failed && <Text style={styles.failed}>{t('messageNotDelivered')}</Text>}
          </View>
        ))}
      </ScrollView>
      <View style={styles.row}>
        <TextInput
          autoComplete="off"
          value={text}
          onChangeText={(typed) => setText(typed.slice(0, MAX_LENGTH))}
          onSubmitEditing={send}
          submitBehavior="submit"
          returnKeyType="send"
          placeholder={t('sendEphemeralChat')}
          placeholderTextColor="#b79ac9"
          style={styles.input}
        />
        <Pressable
          isPlain
          accessibilityLabel="Send chat"
          disabled={isEmpty}
          hitSlop={4}
          onPress={send}
          style={[styles.send, !isEmpty && styles.canSend]}
        >
          <Icon name="send" size={s(22)} color={isEmpty ? '#b79ac9' : hues.white} />
        </Pressable>
      </View>
    </View>
  );
}

const stylesFor = perScale((s, font) =>
  StyleSheet.create({
    dock: {
      paddingTop: s(10),
      paddingHorizontal: s(16),
      borderTopLeftRadius: s(28),
      borderTopRightRadius: s(28),
      borderTopWidth: 1,
      borderColor: 'rgba(255, 143, 199, 0.35)',
      backgroundColor: 'rgba(18, 4, 38, 0.82)',
    },
    list: { height: s(155) },
    lines: { flexGrow: 1, justifyContent: 'flex-end', gap: s(7), paddingVertical: s(4) },
    bubble: {
      alignSelf: 'flex-start',
      maxWidth: '82%',
      paddingHorizontal: s(15),
      paddingVertical: s(8),
      borderRadius: s(19),
      borderBottomStartRadius: s(5),
      backgroundColor: 'rgba(255, 255, 255, 0.16)',
    },
    own: {
      alignSelf: 'flex-end',
      borderBottomStartRadius: s(19),
      borderBottomEndRadius: s(5),
      backgroundColor: '#d6267c',
    },
    words: { fontSize: font(17), lineHeight: font(17) * 1.35, color: hues.white },
    failed: { fontSize: font(13), color: '#ffd0d0' },
    row: { flexDirection: 'row', alignItems: 'center', gap: s(10), paddingTop: s(8) },
    input: {
      flex: 1,
      height: Math.max(44, s(52)),
      paddingHorizontal: s(20),
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.16)',
      backgroundColor: 'rgba(255, 255, 255, 0.08)',
      fontSize: font(17),
      color: hues.white,
    },
    send: {
      width: Math.max(44, s(52)),
      height: Math.max(44, s(52)),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: s(26),
      backgroundColor: 'rgba(255, 255, 255, 0.1)',
    },
    canSend: { backgroundColor: '#f0328c', boxShadow: '0px 0px 16px rgba(240, 50, 140, 0.7)' },
  }),
);
