import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useCopy } from '@/hooks/use-copy';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/** The id by which users find a room. A tap copies it. */
export function IdChip({ id }: { id: string }) {
  const { t } = useTranslation('rooms');
  const { isCopied, copy } = useCopy();
  const handleCopyId = () => {
    tapLightly();
    void copy(id);
  };
  return (
    <Pressable accessibilityLabel={`ID: ${id}`} hitSlop={8} onPress={handleCopyId} style={styles.chip}>
      <Text style={[styles.id, isCopied && styles.copied]}>{isCopied ? t('copied') : `ID: ${id}`}</Text>
      <Icon
        name={isCopied ? 'checkmark' : 'copy'}
        size={13}
        color={isCopied ? colors.status.success : hues.lilac[300]}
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
