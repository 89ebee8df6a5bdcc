import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, hues, ZefaTokens as zefa } from '@/ui/theme';
import { cleanInviteCode } from './profile-draft';
import { fieldStyles } from './step-parts';

interface InviteCodeProps {
  code: string;
  isApplied: boolean;
  error: string | null;
  onChange: (code: string) => void;
}

export function InviteCode({ code, isApplied, error, onChange }: InviteCodeProps) {
  const { t } = useTranslation('auth');
  return (
    <View>
      <Text style={fieldStyles.label}>{t('haveReferralCode')}</Text>
      {isApplied ? (
        <View style={styles.applied}>
          <Icon name="checkmark-circle" size={18} color={hues.green[400]} />
          <Text style={styles.appliedText}>{`${t('referralApplied')}: ${code}`}</Text>
        </View>
      ) : (
        <TextInput
          accessibilityLabel={t('haveReferralCode')}
          placeholder={t('enterReferralCode')}
          placeholderTextColor={zefa.colors.textMuted}
          selectionColor={colors.accent.gold}
          autoCapitalize="characters"
          autoCorrect={false}
          value={code}
          onChangeText={(text) => onChange(cleanInviteCode(text))}
          style={fieldStyles.input}
        />
      )}
      {error && <Text style={styles.error}>{`${t('invalidReferralCode')} (${error})`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  applied: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: 16,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(74, 222, 128, 0.45)',
    backgroundColor: 'rgba(34, 197, 94, 0.16)',
  },
  appliedText: { flexShrink: 1, fontSize: 14, fontWeight: '700', color: '#bbf7d0' },
  error: { marginTop: 4, fontSize: 12.5, lineHeight: 17, color: '#ff9d9d' },
});
