import { memo, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { setSafeAudioModeAsync } from '@/features/start-up/audio-mode';
import { logger } from '@/lib/logger';
import { useSoundPlayer } from '@/lib/platform/sound-player';
import { useEvent } from '@/lib/use-event';
import { useRoomStore } from '@/store/room.store';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { rebasePublicMediaUrl } from './rebase-public-media-url';
import { type PlaybackProblem, playbackProblem } from './voice/playback-problem';

/** Heights of the bars, in percent. */
const WAVE = [35, 55, 80, 95, 65, 45, 70, 90, 100, 85, 60, 75, 90, 65, 45, 30];
const RED = colors.status.dangerText;

const TEXTS = {
  network: 'voiceErrorNetwork',
  missing: 'voiceGreetingUnavailable',
  format: 'voiceErrorFormat',
  other: 'voiceGreetingError',
} as const;

interface VoiceBioPlayerProps {
  url: string;
  durationSec: number;
  isOwn?: boolean;
  onEdit?: () => void;
  onReport?: () => void;
}

/** The voice greeting of a profile. The key resets the player when there is a new recording. */
export const VoiceBioPlayer = memo(function VoiceBioPlayer(props: VoiceBioPlayerProps) {
  return <Row key={props.url} {...props} />;
});

function Row({ url, durationSec, isOwn = false, onEdit, onReport }: VoiceBioPlayerProps) {
  const { t } = useTranslation('profile');
  const address = rebasePublicMediaUrl(url);
  // Null until the first press, so that nothing is loaded before.
  const [source, setSource] = useState<string | null>(null);
  const [isStarting, setStarting] = useState(false);
  const [problem, setProblem] = useState<PlaybackProblem | null>(null);
  const player = useSoundPlayer(source);
  // Playback stops when the row is covered, because the user couldn't stop it there.
  const isSeen = useActive({ allowWithSheet: true });
  const { isPlaying, isLoaded, error } = player;

  const fail = useEvent(async (words: string) => {
    setStarting(false);
    setProblem('other');
    const found = await playbackProblem(words, address);
    // The user may have tried again meanwhile.
    setProblem((held) => held && found);
    logger.warn('[VoiceBioPlayer]', words, found);
  });
  const begin = useEvent(() => {
    setStarting(false);
    if (!isPlaying) player.toggle();
  });
  const pausePlayback = useEvent(() => {
    // Otherwise, a recording that is still loading would start while the row is covered.
    setStarting(false);
    if (isPlaying) player.pause();
  });
  useEffect(() => {
    if (error && source) void fail(error);
  }, [error, source]);
  useEffect(() => {
    if (!error && isLoaded && isStarting && source) begin();
  }, [error, isLoaded, isStarting, source]);
  useEffect(() => {
    if (!isSeen) pausePlayback();
  }, [isSeen]);

  const press = async () => {
    if (isStarting) return;
    // In a room, the audio mode is set for its voices and must stay as it is.
    if (!useRoomStore.getState().activeRoomId) await setSafeAudioModeAsync();
    if (source && !problem) return player.toggle();
    setStarting(true);
    setProblem(null);
    if (source) player.reload();
    else setSource(address);
  };

  if (problem === 'missing') {
    if (!isOwn) return null;
    return (
      <View style={[styles.row, styles.failed]}>
        <Icon name="alert-circle" size={22} color={RED} />
        <Text numberOfLines={2} style={[styles.grow, styles.title, styles.red]}>
          {t('voiceGreetingUnavailable')}
        </Text>
        {onEdit && (
          <Pressable accessibilityLabel={t('reRecord')} hitSlop={8} onPress={onEdit} style={styles.again}>
            <Icon name="mic-outline" size={16} color={colors.accent.gold} />
            <Text style={styles.againText}>{t('reRecord')}</Text>
          </Pressable>
        )}
      </View>
    );
  }

  const hasBegun = isPlaying || player.position > 0;
  const seconds = hasBegun ? Math.floor(player.position) : Math.round(durationSec);
  const total = Math.max(1, player.duration || durationSec);
  const progress = durationSec > 0 ? Math.min(100, Math.round((player.position / total) * 100)) : 0;
  const label = problem ? t('common:retry') : isPlaying ? t('pauseVoiceBio') : t('playVoiceBio');
  const icon = problem ? 'refresh-circle' : isPlaying ? 'pause-circle' : 'play-circle';
  return (
    <View style={[styles.row, !!problem && styles.failed]}>
      <Pressable
        testID={problem ? 'voice-bio-retry-btn' : 'voice-bio-play-btn'}
        accessibilityLabel={label}
        hitSlop={6}
        onPress={() => void press()}
        style={styles.button}
      >
        {isStarting ? (
          <ActivityIndicator color={colors.accent.gold} />
        ) : (
          <Icon name={icon} size={38} color={problem ? RED : colors.accent.gold} />
        )}
      </Pressable>
      {/* The text says that a tap retries. Screen readers use the button instead. */}
      <Pressable
        isPlain
        accessible={false}
        disabled={!problem}
        onPress={() => void press()}
        style={styles.grow}
      >
        <View style={styles.top}>
          <Text numberOfLines={1} style={[styles.grow, styles.title, !!problem && styles.red]}>
            {problem ? `${t(TEXTS[problem])} • Tap to retry` : t('voiceGreeting')}
          </Text>
          <Text style={[styles.seconds, !!problem && styles.red]}>{problem ? '!' : `${seconds}s`}</Text>
        </View>
        <View style={styles.wave}>
          {WAVE.map((height, place) => (
            <View
              key={place}
              style={[
                styles.bar,
                { height: `${height}%` },
                problem ? styles.redBar : progress >= (place * 100) / WAVE.length && styles.litBar,
              ]}
            />
          ))}
        </View>
      </Pressable>
      {isOwn && onEdit ? (
        <SideButton icon="mic-outline" label={t('editVoiceBio')} onPress={onEdit} />
      ) : (
        onReport && <SideButton icon="flag-outline" label={t('reportVoiceBio')} onPress={onReport} />
      )}
    </View>
  );
}

const SideButton = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable accessibilityLabel={label} hitSlop={8} onPress={onPress} style={styles.side}>
    <Icon name={icon} size={17} color={colors.text.soft} />
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 60,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.gold,
  },
  failed: {
    borderColor: tint(colors.status.danger, 0.45),
    backgroundColor: tint(colors.status.danger, 0.15),
  },
  button: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  grow: { flex: 1 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.text.pale },
  seconds: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', color: colors.accent.gold },
  red: { color: RED },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 3, height: 20 },
  bar: { flex: 1, borderRadius: 2, backgroundColor: colors.surface.bright },
  litBar: { backgroundColor: colors.accent.gold },
  redBar: { backgroundColor: tint(colors.status.danger, 0.3) },
  side: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: colors.surface.strong,
  },
  again: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 34 },
  againText: { fontSize: 13.5, lineHeight: 20, fontWeight: '800', color: colors.accent.gold },
});
