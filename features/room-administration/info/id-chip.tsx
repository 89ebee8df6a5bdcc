import { setStringAsync } from 'expo-clipboard';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

const COPIED_MS = 2_000;

/** The number by which a room is found. A tap copies it. */
export function IdChip({ id }: { id: string }) {
  const { t } = useTranslation('rooms');
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return;
    const timer = setTimeout(() => setCopies(0), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copies]);
  const handleCopyId = async () => {
    tapLightly();
    // A browser may refuse the clipboard.
    if (await setStringAsync(id).catch(() => false)) setCopies((count) => count + 1);
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`ID: ${id}`}
      hitSlop={8}
      onPress={() => void handleCopyId()}
      style={styles.chip}
    >
      <Text style={[styles.id, copies > 0 && styles.copied]}>{copies > 0 ? t('copied') : `ID: ${id}`}</Text>
      <Icon
        name={copies > 0 ? 'checkmark' : 'copy'}
        size={13}
        color={copies > 0 ? colors.status.success : '#cfc6e8'}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  id: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: '#e4dcf8' },
  copied: { color: colors.status.success },
});
