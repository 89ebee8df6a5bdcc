import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { openWebPage } from '@/lib/platform/web-page';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { sized } from '../form/auth-size';

interface Props {
  isAccepted: boolean;
  onToggle: () => void;
}

export function ConsentRow({ isAccepted, onToggle }: Props) {
  const { t } = useTranslation('auth');
  const [terms, privacy] = [t('termsOfService'), t('privacyPolicy')];
  const page = (name: string, path: string) => (
    <Text accessibilityRole="link" onPress={() => openWebPage(env.webBaseUrl + path)} style={styles.gold}>
      {name}
    </Text>
  );
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={`${t('iAgreeTo')} ${terms} ${t('andWord')} ${privacy}`}
        accessibilityState={{ checked: isAccepted }}
        aria-checked={isAccepted}
        hitSlop={10}
        onPress={onToggle}
        style={[styles.box, isAccepted && styles.boxTicked]}
      >
        {isAccepted && <Icon name="checkmark" size={16} color="#1d0b36" />}
      </Pressable>
      <Text style={styles.text}>
        <Text onPress={onToggle}>{t('iAgreeTo')}</Text> {page(terms, '/terms')} {t('andWord')}{' '}
        {page(privacy, '/privacy')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: sized(10, 14) },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.35)',
  },
  boxTicked: { borderColor: colors.accent.gold, backgroundColor: colors.accent.gold },
  text: { flex: 1, fontSize: 13, lineHeight: 19, color: ZefaTokens.colors.textSecondary },
  gold: { color: colors.accent.gold, fontWeight: '600' },
});
