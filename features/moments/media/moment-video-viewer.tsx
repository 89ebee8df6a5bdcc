import { useEvent } from 'expo';
import { Image } from 'expo-image';
import { StatusBar } from 'expo-status-bar';
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { type VideoPlayer, VideoSurface } from '@/lib/platform/video-surface';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useSafeAreaInsetsInModal } from '@/ui/safe-insets';
import { SafeModal } from '@/ui/safe-modal';
import { Spoken } from '@/ui/spoken';
import { colors, hues } from '@/ui/theme';

interface MomentVideoViewerProps {
  /** The list's video player. It goes back to the list when the viewer closes. */
  player: VideoPlayer;
  posterUrl?: string | null;
  onClose: () => void;
}

/** A video in full screen. */
export const MomentVideoViewer = memo(function MomentVideoViewer({
  player,
  posterUrl,
  onClose,
}: MomentVideoViewerProps) {
  const { top } = useSafeAreaInsetsInModal();
  const { isPlaying } = useEvent(player, 'playingChange', { isPlaying: player.playing });
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  const isLoading = status === 'loading';
  return (
    <SafeModal visible statusBarTranslucent animationType="fade" safeBottom={false} onRequestClose={onClose}>
      <StatusBar hidden />
      <View style={styles.screen}>
        <Spoken isTitle text="Video" />
        <VideoSurface
          player={player}
          contentFit="contain"
          nativeControls
          fullscreenOptions={{ enable: true }}
          allowsPictureInPicture
          style={styles.film}
        />
        {isLoading && !isPlaying && !!posterUrl && (
          <Image source={posterUrl} contentFit="contain" style={styles.poster} />
        )}
        {isLoading && <ActivityIndicator size="large" color={colors.text.bright} style={styles.poster} />}
        <Pressable
          accessibilityLabel="Close video"
          hitSlop={14}
          onPress={onClose}
          style={[styles.close, { top: Math.max(top, 12) + 4 }]}
        >
          <Icon name="close" size={24} />
        </Pressable>
      </View>
    </SafeModal>
  );
});

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: hues.black },
  film: { width: '100%', height: '100%' },
  poster: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  close: {
    position: 'absolute',
    left: 14,
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    borderWidth: 1,
    borderColor: colors.border.bright,
    backgroundColor: colors.surface.scrim,
  },
});
