import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { Notice } from './notice';

interface BlockedRowProps {
  userId: string;
  name: string;
  onDone: (notice: Notice) => void;
}

/** Tells the viewer that they have blocked the user, and can lift the block. */
export function BlockedRow({ userId, name, onDone }: BlockedRowProps) {
  const { t } = useTranslation('chat');
  const { busy, unblock } = useBlockActions(userId);
  const lift = async () => {
    if (await unblock())
      onDone({ type: 'success', title: t('unblock_action'), message: t('unblock_success', { name }) });
  };
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{t('blocked_profile_note')}</Text>
      <Pressable disabled={busy} onPress={lift} style={styles.button} disabledOpacity={0.6}>
        <Text style={styles.buttonText}>{t('unblock_action')}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(239, 68, 68, 0.14)',
  },
  text: { flex: 1, fontSize: 13, color: '#fecaca' },
  button: { paddingHorizontal: 14, paddingVertical: 7, borderRadius: 99, backgroundColor: hues.violet[600] },
  buttonText: { fontSize: 13, fontWeight: '700', color: colors.text.bright },
});
