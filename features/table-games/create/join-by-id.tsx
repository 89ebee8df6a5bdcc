import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { DIM, GOLD, glass } from '../looks/palette';
import { Section } from './choices';

/** Opens a table by its id. `onFind` shows the table and its price. */
export function JoinById({ onFind }: { onFind: (matchId: string) => Promise<unknown> }) {
  const { t } = useTranslation('ludo');
  const [text, setText] = useState('');
  const { busy, run } = useOneAtATime();
  const id = text.trim();
  const isDisabled = busy || id === '';
  const find = () => run(() => onFind(id));
  return (
    <Section title={t('joinMatchById')}>
      <View style={styles.row}>
        <TextInput
          accessibilityLabel={t('joinMatchById')}
          value={text}
          onChangeText={setText}
          onSubmitEditing={isDisabled ? undefined : find}
          placeholder="Enter Match ID (e.g. 66fb...)"
          placeholderTextColor={DIM}
          selectionColor={GOLD}
          autoCapitalize="none"
          autoCorrect={false}
          style={[glass.panel, styles.input]}
        />
        <Pressable
          accessibilityState={{ disabled: isDisabled, busy }}
          disabled={isDisabled}
          onPress={find}
          style={[glass.panel, glass.chosen, styles.button]}
        >
          {busy ? (
            <ActivityIndicator size="small" color={GOLD} />
          ) : (
            <Text style={glass.label}>Join Table</Text>
          )}
        </Pressable>
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  input: { flex: 1, minWidth: 0, minHeight: 46, paddingHorizontal: 14, fontSize: 14, color: hues.white },
  button: { minWidth: 104, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 14 },
});
