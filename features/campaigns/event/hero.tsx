import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { CampaignEvent } from '@/shared/wire/campaign';
import { across, down, gradient } from '@/ui/identity/gradient';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { fonts, hues, radii } from '@/ui/theme';
import { daysLeft } from '../api';
import { getEventPoster } from '../art';
import { EventArtImage } from '../event-art-image';
import { EventFallbackArt } from '../event-fallback-art';

const HEIGHT = 140;

function useStatusLine(event?: CampaignEvent): string {
  const { t } = useTranslation('common');
  if (!event) return '';
  if (event.phase === 'active') return t('eventEndsIn', { count: daysLeft(event) ?? 0 });
  if (event.phase === 'scheduled') return t('eventNotStarted');
  return t('eventEnded');
}

/**
 * The poster with the campaign's name and the time left. Its image leaves the left side free for the text.
 */
export function Hero({ event }: { event?: CampaignEvent }) {
  const status = useStatusLine(event);
  const art = getEventPoster(event);
  if (event && !art) return <EventFallbackArt event={event} mode="hero" style={styles.fallback} />;
  return (
    <View style={[styles.hero, !!art && styles.framed]}>
      {!!art && <EventArtImage source={art} style={StyleSheet.absoluteFill} />}
      <View style={[styles.words, leftToRight, !!art && styles.shade]}>
        <Text accessibilityRole="header" numberOfLines={3} style={styles.title}>
          {event?.title || ' '}
        </Text>
        {!!status && (
          <Text numberOfLines={1} style={styles.status}>
            {status}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { height: HEIGHT, borderRadius: radii.lg, overflow: 'hidden' },
  framed: {
    borderWidth: 1.5,
    borderColor: 'rgba(255, 226, 150, 0.55)',
    boxShadow: '0px 10px 28px rgba(0, 0, 0, 0.45), 0px 0px 24px rgba(255, 200, 77, 0.22)',
  },
  fallback: { height: HEIGHT, borderRadius: radii.lg },
  words: { flex: 1, justifyContent: 'flex-end', alignItems: 'flex-start', padding: 14 },
  shade: gradient(
    across(['rgba(8, 3, 18, 0.45)', 'rgba(8, 3, 18, 0)', 'rgba(8, 3, 18, 0)']),
    down(['rgba(8, 3, 18, 0)', 'rgba(8, 3, 18, 0.12)', 'rgba(8, 3, 18, 0.72)']),
  ),
  title: {
    maxWidth: '58%',
    textAlign: 'left',
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 25,
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 6,
  },
  status: {
    marginTop: 5,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(10, 4, 22, 0.68)',
    color: hues.gold[300],
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
  },
});
