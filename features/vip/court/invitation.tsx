/*
 * Draws the page for users without a patent: a picture, a seal, a list of benefits and a gold
 * button. It buys nothing itself, as the button just calls the parent's `onGetPatent`.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { CourtStyles } from './court-styles';

/**
 * The bundler resolves this at build time, so the path must be a literal string.
 */
const throneHall = require('@/assets/vip/royal_court.jpg');

/**
 * Each row holds an icon and the translation keys of its title and text. The icon is also the
 * React key, so no two rows may share one. `as const` keeps the literal types of the names and
 * keys.
 */
const BENEFITS = [
  ['sparkles', 'dailyDecreesTitle', 'dailyDecreesDesc'],
  ['ribbon', 'courtHonorsTitle', 'courtHonorsDesc'],
  ['hourglass', 'seniorityTitle', 'seniorityDesc'],
  ['mic', 'courtLifeTitle', 'courtLifeDesc'],
] as const;

export function Invitation({ onGetPatent, styles }: { onGetPatent: () => void; styles: CourtStyles }) {
  const { t } = useTranslation('vip');
  return (
    <View style={styles.invitation}>
      <Image source={throneHall} contentFit="cover" style={styles.hall} />
      <View>
        <View style={styles.seal}>
          <Icon name="shield-checkmark" size={44} color={hues.gold[500]} />
        </View>
        <Text accessibilityRole="header" style={styles.invitationTitle}>
          {t('royalCourtTitle')}
        </Text>
        <Text style={[styles.text, styles.centred]}>{t('royalCourtSub')}</Text>
      </View>
      {BENEFITS.map(([icon, title, text]) => (
        <View key={icon} style={styles.row}>
          <View style={styles.disc}>
            <Icon name={icon} size={21} color={hues.gold[500]} />
          </View>
          <View style={styles.grow}>
            <Text style={styles.title}>{t(title)}</Text>
            <Text style={styles.text}>{t(text)}</Text>
          </View>
        </View>
      ))}
      <ZefaGoldButton icon="key" title={t('getPatentBtn')} size="lg" onPress={onGetPatent} />
    </View>
  );
}
