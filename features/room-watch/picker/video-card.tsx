/*
 * Draws the cards of a video list and the placeholders for a list that is loading or empty. A card
 * keeps no state: pressing it hands the id of its video to `onPick`, and the parent decides what
 * follows. The placeholders share one centred layout, so a list can switch between them without a
 * shift of its content.
 */
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { WatchVideo } from './api';

interface VideoCardProps {
  video: WatchVideo;
  onPick: (videoId: string) => void;
}

/**
 * `memo` compares both props by identity. A card skips rendering only while it gets the same
 * `video` object and the same `onPick` function.
 */
export const VideoCard = memo(function VideoCard({ video, onPick }: VideoCardProps) {
  const { videoId, title, channelTitle, thumbnail } = video;
  // The thumbnail is positioned absolutely, so it takes no part in the layout and the play badge
  // is centred over it. The badge comes later in the tree and is therefore drawn on top. An empty
  // channel title falls back to a fixed label, because `||` also replaces ''.
  return (
    <Pressable accessibilityLabel={title} onPress={() => onPick(videoId)} style={styles.card}>
      <View style={styles.picture}>
        <SafeImage source={thumbnail} contentFit="cover" style={styles.thumbnail} />
        <View style={styles.play}>
          <Icon name="play" size={16} color={hues.white} />
        </View>
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <View style={styles.channel}>
          <Icon name="person" size={12} color={hues.lilac[700]} />
          <Text numberOfLines={1} style={styles.channelText}>
            {channelTitle || 'YouTube Channel'}
          </Text>
        </View>
      </View>
    </Pressable>
  );
});

export const LoadingVideos = () => (
  <View style={styles.state}>
    <ActivityIndicator size="large" color="#ef2f3c" />
    <Text style={styles.stateText}>Loading YouTube videos…</Text>
  </View>
);

/**
 * `isSearch` changes only the heading. The advice below it fits both cases.
 */
export const NoVideos = ({ isSearch }: { isSearch: boolean }) => (
  <View style={styles.state}>
    <View style={styles.emptyIcon}>
      <Icon name="videocam" size={34} color={hues.lilac[500]} />
    </View>
    <Text style={styles.stateTitle}>{isSearch ? 'No matching videos found' : 'No videos available'}</Text>
    <Text style={styles.stateText}>Try searching another query or paste a direct YouTube video URL.</Text>
  </View>
);

/**
 * `picture` and `thumbnail` repeat the size 130 × 78 and must change together, or the image no
 * longer fills its rounded frame.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  picture: {
    width: 130,
    height: 78,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '#241a3f',
    overflow: 'hidden',
  },
  thumbnail: { position: 'absolute', width: 130, height: 78 },
  play: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(10, 4, 20, 0.62)',
  },
  texts: { flex: 1, minWidth: 0, justifyContent: 'space-between', paddingVertical: 4 },
  title: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: hues.white },
  channel: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  channelText: { flex: 1, fontSize: 12, lineHeight: 16, color: hues.lilac[700] },
  state: { alignItems: 'center', gap: 10, paddingTop: 56, paddingHorizontal: 32 },
  emptyIcon: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: 'rgba(139, 92, 246, 0.18)',
  },
  stateTitle: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: hues.white },
  stateText: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: hues.lilac[600] },
});
