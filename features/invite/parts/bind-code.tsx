import { useState } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { tapFailure, tapSuccess, tapWarning } from '@/lib/platform/haptics';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { bindInviteCode } from '../api';
import { styles as shared } from './styles';

/** The queries that an accepted code changes. */
const TOUCHED = [APP_QUERY_KEYS.user.invites, APP_QUERY_KEYS.user.wallet];

/** Lets users who didn't install through a link enter the invite code of a friend. */
export function BindCode({ ownCode }: { ownCode: string | null }) {
  const { busy, run } = useOneAtATime();
  const [text, setText] = useState('');
  const code = text.trim();

  const apply = () =>
    run(async () => {
      if (!code) return;
      if (ownCode?.toLowerCase() === code.toLowerCase()) {
        tapWarning();
        AppAlert.alert('Invalid invite code', 'You cannot bind your own invite code.');
        return;
      }
      try {
        await bindInviteCode(code);
      } catch (error) {
        // The server may have accepted the code anyway.
        void refreshAll(TOUCHED);
        tapFailure();
        return showOutcome(error, "Couldn't apply invite code", 'Please check code and try again.');
      }
      setText('');
      void refreshAll(TOUCHED);
      tapSuccess();
      AppAlert.alert(
        'Invite Applied!',
        'Welcome Pack of 50,000 Gold Coins + 7-day Welcome Frame added to your inventory!',
      );
    });

  const isDisabled = !code || busy;
  return (
    <View style={shared.card}>
      <Text accessibilityRole="header" style={shared.section}>
        Have a Friend's Invite Code?
      </Text>
      <Text style={shared.text}>Enter an invite code to bind and claim your 50,000 Gold Welcome Pack!</Text>
      <View style={styles.row}>
        <TextInput
          accessibilityLabel="Invite code"
          placeholder="Enter invite code..."
          placeholderTextColor="#8275a3"
          selectionColor={colors.accent.gold}
          value={text}
          onChangeText={setText}
          onSubmitEditing={apply}
          editable={!busy}
          maxLength={32}
          autoCapitalize="none"
          autoCorrect={false}
          style={styles.field}
        />
        <Pressable disabled={isDisabled} onPress={apply} style={styles.apply}>
          {busy ? <ActivityIndicator size="small" /> : <Text style={styles.applyText}>Apply</Text>}
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 9 },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: 46,
    paddingHorizontal: 14,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 3, 20, 0.5)',
    color: hues.white,
    fontSize: 15,
  },
  apply: {
    minWidth: 88,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: hues.violet[500],
  },
  applyText: { color: hues.white, fontSize: 15, lineHeight: 21, fontWeight: '800' },
});
