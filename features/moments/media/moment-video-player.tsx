import { useEvent } from 'expo';
import { Image } from 'expo-image';
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useVideoPlayer, VideoSurface } from '@/lib/platform/video-surface';
import { shortClock } from '@/lib/time/duration';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { fs, s } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { MomentVideoViewer } from './moment-video-viewer';

interface MomentVideoPlayerProps {
  videoUrl: string;
  posterUrl?: string | null;
  durationMs?: number | null;
  /** This video may play by itself, because it is in view. */
  isAutoplaying?: boolean;
}

/** "1:05" */
const lengthOf = (durationMs: number): string => shortClock(Math.max(0, Math.round(durationMs / 1000)));

/** Ignores errors of the player: the user sees that the video doesn't play. */
const quietly = (act: () => void) => {
  try {
    act();
  } catch {
    // The video stays as it is.
  }
};

/**
 * A video in a list. It is loaded when it first comes into view or is opened, and plays muted in the list.
 */
export const MomentVideoPlayer = memo(function MomentVideoPlayer({
  videoUrl,
  posterUrl,
  durationMs,
  isAutoplaying = false,
}: MomentVideoPlayerProps) {
  const { t } = useTranslation('moments');
  const player = useVideoPlayer(null, (created) => {
    created.loop = true;
    created.muted = true;
    created.bufferOptions = {
      preferredForwardBufferDuration: 30,
      minBufferForPlayback: 1,
      prioritizeTimeOverSizeThreshold: true,
    };
  });
  const [isMuted, setMuted] = useState(true);
  const [isOpen, setOpen] = useState(false);
  const requestedUrl = useRef<string | null>(null);
  const [loadedUrl, setLoadedUrl] = useState<string | null>(null);
  const { isPlaying } = useEvent(player, 'playingChange', { isPlaying: player.playing });
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  // The poster is shown until the first frame is ready, and whenever the video is paused.
  const [startedUrl, setStartedUrl] = useState<string | null>(null);
  if (isPlaying && status === 'readyToPlay' && startedUrl !== videoUrl) setStartedUrl(videoUrl);
  const isMoving = isPlaying && startedUrl === videoUrl;
  const isActive = isAutoplaying || isOpen;
  const isReady = loadedUrl === videoUrl;

  // After an error, the video is loaded again when it next comes into view or is opened.
  useEffect(() => {
    if (status === 'error') requestedUrl.current = null;
  }, [status]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: opening a video that is in view also counts
  useEffect(() => {
    if (requestedUrl.current === videoUrl) return;
    if (!isActive) {
      if (requestedUrl.current !== null) quietly(() => player.pause());
      requestedUrl.current = null;
      return;
    }
    requestedUrl.current = videoUrl;
    player.replaceAsync({ uri: videoUrl, useCaching: true }).then(
      () => {
        if (requestedUrl.current === videoUrl) setLoadedUrl(videoUrl);
      },
      () => {
        if (requestedUrl.current === videoUrl) requestedUrl.current = null;
      },
    );
  }, [isActive, isOpen, videoUrl, player]);

  // Runs after the video view has mounted, in the list or in the viewer: a player only plays where it is
  // shown.
  useEffect(() => {
    if (!isReady) return;
    quietly(() => {
      player.muted = isOpen ? false : isMuted;
      if (isActive) player.play();
      else player.pause();
    });
  }, [isReady, isActive, isOpen, isMuted, player]);

  const open = () => {
    quietly(() => {
      player.muted = false;
      player.play();
    });
    setOpen(true);
  };
  const isWaiting = isActive && (status === 'loading' || !isReady || (isPlaying && !isMoving));
  return (
    <View style={styles.area}>
      {isReady && !isOpen && (
        <VideoSurface
          player={player}
          contentFit="cover"
          nativeControls={false}
          allowsPictureInPicture={false}
          style={styles.film}
        />
      )}
      {!isMoving && !!posterUrl && (
        <Image source={posterUrl} contentFit="cover" cachePolicy="memory-disk" style={styles.poster} />
      )}
      <Pressable accessibilityLabel="Open video" onPress={open} style={styles.layer}>
        {isWaiting ? (
          <ActivityIndicator size="large" color={colors.text.bright} />
        ) : (
          !isMoving && (
            <View style={styles.disc}>
              <Icon name="play" size={s(38)} />
            </View>
          )
        )}
      </Pressable>
      <View style={styles.controls}>
        <Pressable
          accessibilityLabel={t(isMuted ? 'unmuteVideo' : 'muteVideo')}
          hitSlop={10}
          onPress={() => setMuted(!isMuted)}
          style={styles.pill}
        >
          <Icon name={isMuted ? 'volume-mute' : 'volume-high'} size={s(20)} />
        </Pressable>
        {!!durationMs && (
          <View style={styles.pill}>
            <Text style={styles.length}>{lengthOf(durationMs)}</Text>
          </View>
        )}
      </View>
      {isOpen && <MomentVideoViewer player={player} posterUrl={posterUrl} onClose={() => setOpen(false)} />}
    </View>
  );
});

const styles = StyleSheet.create({
  area: { width: '100%', height: '100%', backgroundColor: colors.background.base, overflow: 'hidden' },
  // A video has an intrinsic size, which `inset` alone doesn't override.
  film: { position: 'absolute', width: '100%', height: '100%' },
  poster: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  layer: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: s(78),
    height: s(78),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: s(39),
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.5)',
    backgroundColor: colors.surface.scrim,
  },
  controls: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(8),
    pointerEvents: 'box-none',
  },
  pill: {
    minHeight: 28,
    minWidth: 28,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 7,
    borderRadius: 14,
    backgroundColor: colors.surface.scrim,
  },
  length: { fontSize: fs(15), lineHeight: 17, fontWeight: '700', color: colors.text.bright },
});
