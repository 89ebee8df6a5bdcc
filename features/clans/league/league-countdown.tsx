/*
 * Shows the time left until the league week ends and reports when it has run out. An interval
 * ticks only while useActive returns true. Each tick computes the text from serverNow() instead of
 * counting down a stored number, so pauses and late ticks cause no drift.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { formatCountdown } from './format-countdown';

interface LeagueCountdownProps {
  weekEndsAt: string;
  /** Called at most once. */
  onExpire: () => void;
}

/** A component of its own, so that nothing else renders every second. */
export function LeagueCountdown({ weekEndsAt, onExpire }: LeagueCountdownProps) {
  const { t } = useTranslation('clans');
  const isActive = useActive();
  const [text, setText] = useState(() => formatCountdown(weekEndsAt));
  // Survives reruns of the effect. Without it, becoming active again after the end would tick once
  // more and call onExpire a second time.
  const hasExpired = useRef(false);
  const expire = useEvent(() => {
    if (hasExpired.current) return;
    hasExpired.current = true;
    onExpire();
  });
  useEffect(() => {
    const end = Date.parse(weekEndsAt);
    // An invalid date parses to NaN, which `!end` catches: no timer starts and onExpire isn't
    // called.
    if (!isActive || !end) return;
    const tick = () => {
      setText(formatCountdown(weekEndsAt));
      if (end > serverNow()) return;
      clearInterval(timer);
      expire();
    };
    // The timer must exist before the first tick(), because that tick clears it at once if the
    // week is already over.
    const timer = setInterval(tick, 1000);
    tick();
    return () => clearInterval(timer);
  }, [weekEndsAt, isActive]);
  return (
    <View style={styles.line}>
      <Icon name="time" size={15} color={hues.sky[300]} />
      <Text style={styles.label}>{`${t('leagueEndsIn')}:`}</Text>
      <Text accessibilityRole="timer" style={styles.time}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { color: '#cdbdf2', fontSize: 12.5, lineHeight: 18 },
  time: {
    color: hues.white,
    fontSize: 13.5,
    lineHeight: 19,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
});
