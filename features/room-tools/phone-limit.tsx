import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { isMusicMixerAvailable } from '@/modules/tavrio-music-mixer';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

interface PhoneLimitProps {
  of: 'voiceChanger' | 'noiseCancellation' | 'music';
}

/** Explains why a tool has no effect on phones that can't process the microphone's sound. */
export function PhoneLimit({ of }: PhoneLimitProps) {
  const { t } = useTranslation('rooms');
  if (isMusicMixerAvailable) return null;
  return (
    <View style={styles.row}>
      <Icon name="information-circle" size={18} color={hues.amber[300]} />
      <Text style={styles.text}>{t(`${of}NotHere`)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 14,
    backgroundColor: 'rgba(251, 191, 36, 0.12)',
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, color: '#fde9b6' },
});
