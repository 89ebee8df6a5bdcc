/*
 * Shows a single status line for the current phase of a drawing match, worded for the artist, for
 * a player who has guessed or for one who is still guessing. A pure function maps the props to a
 * text and a tone, the tone picks the colours, and the component adds the countdown ring. In
 * phases without a text nothing is drawn.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInLeft } from 'react-native-reanimated';
import { SpyTimerRing } from '@/features/spy/spy-timer-ring';
import { serverNow } from '@/lib/time/server-clock';
import type { DrawMatchState } from '@/shared/wire/drawing';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { PENCIL } from './players-bar';

interface DrawingTurnBannerProps {
  status: DrawMatchState['status'];
  isArtist: boolean;
  artistName: string;
  hasGuessed: boolean;
  /**
   * May be missing; the artist's line then ends in an exclamation mark and names no word.
   */
  word?: string;
  deadlineAtMs: number;
  durationMs: number;
}

/**
 * These names are also the keys of `tones`, so a new tone needs a style there.
 */
type Tone = 'mine' | 'done' | 'other';

/**
 * Returns null when the phase has no banner. The order of the checks matters: the two phases
 * around the drawing are settled first, so the last lines can assume that drawing is going on.
 */
function bannerOf({
  status,
  isArtist,
  artistName,
  hasGuessed,
  word,
}: Omit<DrawingTurnBannerProps, 'deadlineAtMs' | 'durationMs'>): [text: string, tone: Tone] | null {
  if (status === 'word_choice')
    return isArtist
      ? ['🎨 YOUR TURN: pick a word to draw', 'mine']
      : [`⏳ ${artistName} is choosing a word…`, 'other'];
  if (status === 'turn_end') return ['⏭ Turn over. Next artist coming up…', 'done'];
  if (status !== 'drawing') return null;
  // The artist is checked before hasGuessed, so that flag has no effect on the artist's own line.
  // The word "cat" is shown as CAT.
  if (isArtist) return [`${PENCIL} You are drawing${word ? `: ${word.toUpperCase()}` : '!'}`, 'mine'];
  return hasGuessed
    ? ['✅ You got it! Waiting for the others', 'done']
    : [`🔍 ${artistName} is drawing. Guess the word!`, 'other'];
}

/** One line that says what happens now, with the remaining time. */
export const DrawingTurnBanner = memo(function DrawingTurnBanner(props: DrawingTurnBannerProps) {
  const { status, deadlineAtMs, durationMs } = props;
  const banner = bannerOf(props);
  if (!banner) return null;
  // The text is also the React key of the animated line, so a new text mounts a new line and
  // slides in, while a render with the same text does not repeat the animation.
  const [text, tone] = banner;
  return (
    <View style={[styles.banner, tones[tone]]}>
      <Animated.View key={text} entering={FadeInLeft.duration(220)} style={styles.line}>
        <Text accessibilityLiveRegion="polite" numberOfLines={2} style={styles.text}>
          {text}
        </Text>
      </Animated.View>
      {status !== 'turn_end' && deadlineAtMs > serverNow() && (
        <SpyTimerRing
          deadlineAt={deadlineAtMs}
          durationMs={durationMs}
          size={48}
          strokeWidth={4}
          color={hues.amber[400]}
          urgentColor={hues.red[500]}
        />
      )}
    </View>
  );
});

const tones = StyleSheet.create({
  mine: { backgroundColor: 'rgba(120, 53, 15, 0.9)', borderColor: hues.amber[400] },
  done: { backgroundColor: 'rgba(20, 83, 45, 0.85)', borderColor: hues.green[500] },
  other: { backgroundColor: 'rgba(30, 20, 60, 0.85)', borderColor: 'rgba(255, 255, 255, 0.14)' },
});

const styles = StyleSheet.create({
  banner: {
    width: '92%',
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingStart: 14,
    paddingEnd: 6,
    borderRadius: 14,
    borderWidth: 1,
  },
  line: { flex: 1 },
  text: { fontFamily: fonts.displayExtraBold, fontSize: 14, lineHeight: 19, color: hues.white },
});
