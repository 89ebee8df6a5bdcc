// What the screen shows instead of a season: while it loads, after a failure, and when there is none.

import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useServerTime } from '@/hooks/use-server-time';
import { goBackOrParent } from '@/lib/navigation';
import type { SeasonGap } from '@/shared/wire/season';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import type { SeasonView } from '../season-view';
import { clockLeft } from './time-left';

interface StateScreenProps {
  /**
   * The view of a loaded season is excluded by type, so a caller has to handle that kind before it
   * renders this screen.
   */
  view: Exclude<SeasonView, { kind: 'season' }>;
  /**
   * Only the failed state offers a button for this.
   */
  onRetry: () => void;
}

/**
 * The frame around the state is the same for each kind, so the way back stays available even while
 * loading or after a failure.
 */
export const StateScreen = ({ view, onRetry }: StateScreenProps) => (
  <ScreenContainer onBack={() => goBackOrParent('/(tabs)/profile')}>
    <View style={styles.screen}>
      <State view={view} onRetry={onRetry} />
    </View>
  </ScreenContainer>
);

/**
 * A plain function that returns an element, so that the icons of all the blocks share one size.
 */
const mark = (name: IconName, color: string) => <Icon name={name} size={34} color={color} />;

function State({ view, onRetry }: StateScreenProps) {
  const { t } = useTranslation('season');
  switch (view.kind) {
    // A spinner has no text, so the label gives screen readers something to announce.
    case 'loading':
      return <ActivityIndicator size="large" color="#00f0ff" accessibilityLabel={t('title')} />;
    // A message in the view wins over the translated text. `??` replaces only null and undefined,
    // so an empty message would be shown as an empty text.
    case 'update':
      return (
        <StateBlock
          icon={mark('arrow-up-circle', colors.accent.gold)}
          title={t('updateRequired')}
          text={view.message ?? t('updateRequiredSub')}
        />
      );
    case 'failed':
      return (
        <StateBlock
          tone="failed"
          icon={mark('alert-circle', colors.status.danger)}
          title={t('failedToLoad')}
          text={view.message ?? t('connectionError')}
        >
          <Pressable onPress={onRetry} style={styles.retry}>
            <Text style={styles.retryText}>{t('retry')}</Text>
          </Pressable>
        </StateBlock>
      );
    // A component of its own, because hooks can't be called inside a branch. This way
    // `useServerTime` runs only while there is a countdown to show.
    case 'gap':
      return <Intermission gap={view.gap} />;
    // Takes every kind without a case above. A kind added to `SeasonView` later would also end up
    // here, without a type error.
    default:
      return (
        <StateBlock
          icon={mark('calendar', '#a6a6b8')}
          title={t('noActiveSeason')}
          text={t('noActiveSeasonSub')}
        />
      );
  }
}

function Intermission({ gap }: { gap: SeasonGap }) {
  const { t } = useTranslation('season');
  // Counts against the server's time, not the clock of the device. Hours aren't split off: a start
  // 90 minutes away shows "90:00". A missing or past start shows "00:00".
  const time = clockLeft(gap.nextSeasonStartsAt, useServerTime());
  // The previous number is passed to the text below under two names, `season` and `prev`, so a
  // translation may use either placeholder.
  const { previousSeasonNumber: prev, nextSeasonNumber: next } = gap;
  return (
    <StateBlock
      icon={mark('time', colors.accent.gold)}
      title={t('seasonIntermission')}
      text={t('seasonGapDesc', { season: prev, prev, next })}
    >
      <View style={styles.box}>
        <Text style={styles.boxLabel}>{t('nextSeasonCountdown', { time }).toUpperCase()}</Text>
        <Text accessibilityRole="timer" style={styles.clock}>
          {time}
        </Text>
      </View>
      <Text style={styles.notice}>{t('passPurchasesBlocked')}</Text>
    </StateBlock>
  );
}

/**
 * `tabular-nums` gives the digits of the clock equal widths, so the text doesn't shift sideways as
 * they change.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center' },
  retry: {
    alignItems: 'center',
    paddingVertical: 13,
    paddingHorizontal: 36,
    borderRadius: 24,
    backgroundColor: '#00d5ea',
    boxShadow: '0px 0px 18px rgba(0, 240, 255, 0.4)',
  },
  retryText: { color: '#04202a', fontSize: 15, lineHeight: 21, fontWeight: '800' },
  box: {
    alignItems: 'center',
    paddingVertical: 16,
    paddingHorizontal: 26,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
  },
  boxLabel: { color: '#ffe3a0', fontSize: 12, lineHeight: 17, fontWeight: '800', textAlign: 'center' },
  clock: {
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 48,
    lineHeight: 64,
    fontVariant: ['tabular-nums'],
  },
  notice: {
    maxWidth: 300,
    marginTop: 16,
    color: colors.text.secondary,
    fontSize: 12,
    lineHeight: 17,
    textAlign: 'center',
  },
});
