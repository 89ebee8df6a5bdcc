/*
 * Groups the rows about the account: links to two other settings screens, the country, and the
 * deletion of the account. The country can be seen but not changed here. `useAccountDeletion`
 * supplies the press handler of the last row and the flag that sets its label, spinner and
 * disabled state.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { getCountryMeta } from '@/lib/countries';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { ActionRow, InfoRow, NavigationRow, Section } from './section';
import { useAccountDeletion } from './use-account-deletion';

export function AccountSection({ country }: { country?: string | null }) {
  const { t } = useTranslation('settings');
  const { isDeleting, askToDelete } = useAccountDeletion();
  // Without a match, the row says that no country is set. Otherwise it shows flag, name and code,
  // as in "🇮🇳 India (IN)".
  const meta = getCountryMeta(country);
  return (
    <Section title={t('account')}>
      <NavigationRow
        icon="mail-outline"
        tint="#7FB2FF"
        label={t('linkEmail')}
        onPress={() => router.push('/settings/link-email')}
      />
      <NavigationRow
        icon="phone-portrait-outline"
        tint="#5EEAD4"
        label={t('trustedDevices')}
        onPress={() => router.push('/settings/trusted-devices')}
      />
      <InfoRow
        icon="flag-outline"
        tint={colors.accent.gold}
        label={t('country')}
        detail={t('countrySupportHint')}
        end={
          <Text style={styles.country}>
            {meta ? `${meta.flagEmoji} ${meta.name} (${meta.code})` : '🌍 Not set'}
          </Text>
        }
      />
      <ActionRow
        icon="trash-outline"
        tint={DANGER}
        label={isDeleting ? 'Deleting Account...' : t('deleteAccount')}
        labelColor={DANGER}
        loading={isDeleting}
        disabled={isDeleting}
        onPress={askToDelete}
      />
    </Section>
  );
}

/**
 * May stand below the component because it is read during rendering, when the whole module has
 * already run.
 */
const DANGER = '#FF7A7A';

/**
 * The width limit keeps a long country name from squeezing the label and the hint.
 */
const styles = StyleSheet.create({
  country: {
    maxWidth: '45%',
    fontSize: 14,
    lineHeight: 20,
    color: ZefaTokens.colors.textSecondary,
    textAlign: 'right',
  },
});
