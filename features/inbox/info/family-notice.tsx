import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/** Explains why members can't leave the chat of their family. */
export function FamilyNotice() {
  const { t } = useTranslation('chat');
  return (
    <View style={styles.family}>
      <Text style={styles.familyTitle}>{`👑 ${t('officialFamilyChat')}`}</Text>
      <Text style={styles.familyText}>{t('familyChatMembershipNotice')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  family: { gap: 4, padding: 14, borderRadius: 16, backgroundColor: colors.surface.gold },
  familyTitle: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: colors.accent.gold },
  familyText: { fontSize: 13, lineHeight: 19, color: colors.text.soft },
});
