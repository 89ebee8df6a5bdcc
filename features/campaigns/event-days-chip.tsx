import { useTranslation } from 'react-i18next';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { CampaignEvent } from '@/shared/wire/campaign';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { daysLeft } from './api';

/** Shows how many days are left, or that the campaign is live or has ended. */
export function EventDaysChip({ event, style }: { event: CampaignEvent; style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation('common');
  const count = daysLeft(event) ?? 0;
  const text =
    event.phase === 'ended' ? t('eventEnded') : count > 0 ? t('eventDaysLeft', { count }) : t('eventLive');
  return (
    <View style={[styles.chip, style]}>
      <Text numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: 'rgba(10, 4, 22, 0.68)',
    pointerEvents: 'none',
  },
  text: { color: hues.gold[500], fontSize: 10, lineHeight: 14, fontWeight: '800' },
});
