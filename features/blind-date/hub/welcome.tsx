import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { I18nManager, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { gradient } from '@/ui/identity/gradient';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hubStyles } from './styles';

const CHIPS = [
  { icon: 'mic', key: 'blindDateChipVoice' },
  { icon: 'time', key: 'blindDateChipTimer' },
  { icon: 'eye-off', key: 'blindDateChipAnonymous' },
] as const;

const STEPS = [
  { icon: 'heart', color: '#ff7ebd', title: 'blindDateStep1', text: 'blindDateStep1Sub' },
  { icon: 'mic', color: '#b08cff', title: 'blindDateStep2', text: 'blindDateStep2Sub' },
  { icon: 'eye', color: '#ffc04d', title: 'blindDateStep3', text: 'blindDateStep3Sub' },
] as const;

/** Explains blind dates. */
export function Hero() {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = hubStyles(scale);
  const isMirrored = I18nManager.getConstants().isRTL;
  const shade = `linear-gradient(to ${isMirrored ? 'left' : 'right'}, rgba(36, 4, 48, 0.92), rgba(36, 4, 48, 0.6) 50%, rgba(36, 4, 48, 0.05))`;
  return (
    <View style={styles.hero}>
      <Image
        source={require('@/assets/games/banners/hero_blind_date.webp')}
        contentFit="cover"
        style={[StyleSheet.absoluteFill, isMirrored && { transform: [{ scaleX: -1 }] }]}
      />
      <View style={[StyleSheet.absoluteFill, gradient(shade)]} />
      <Text style={styles.heroTitle}>{t('blindDateHero')}</Text>
      <Text style={styles.heroText}>{t('blindDateHeroSub')}</Text>
      <View style={styles.chips}>
        {CHIPS.map(({ icon, key }) => (
          <View key={key} style={styles.chip}>
            <Icon name={icon} size={s(16)} color="#ff9bd0" />
            <Text style={styles.chipText}>{t(key)}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

export function Steps() {
  const { t } = useTranslation();
  const { scale, s } = useScale();
  const styles = hubStyles(scale);
  return (
    <View style={styles.steps}>
      {STEPS.map(({ icon, color, title, text }, i) => (
        <View key={title} style={styles.step}>
          <View style={[styles.stepIcon, { backgroundColor: `${color}33` }]}>
            <Icon name={icon} size={s(28)} color={color} />
            <Text style={[styles.stepNumber, { backgroundColor: color }]}>{i + 1}</Text>
          </View>
          <Text numberOfLines={2} style={styles.stepTitle}>
            {t(title)}
          </Text>
          <Text numberOfLines={3} style={styles.stepText}>
            {t(text)}
          </Text>
        </View>
      ))}
    </View>
  );
}
