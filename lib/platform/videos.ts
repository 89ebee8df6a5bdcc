// Clips out of the user's library.
import { launchImageLibraryAsync, VideoExportPreset } from 'expo-image-picker';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import type { Picture } from './pictures';

export interface PickedVideo {
  uri: string;
  durationMs: number | null;
  /** In bytes. */
  fileSize: number | null;
  mimeType: string | null;
}

/** Null when the user chose nothing. `longestSeconds` is a wish: some phones hand over longer ones. */
export async function pickVideo(longestSeconds?: number): Promise<PickedVideo | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['videos'],
    videoMaxDuration: longestSeconds,
    videoExportPreset: VideoExportPreset.H264_1280x720,
  });
  const [video] = assets ?? [];
  if (!video) return null;
  const { uri, duration, fileSize, mimeType } = video;
  return { uri, durationMs: duration || null, fileSize: fileSize ?? null, mimeType: mimeType ?? null };
}

/** The first picture of a clip, for a poster. */
export const firstFrame = (uri: string): Promise<Picture> =>
  getThumbnailAsync(uri, { time: 0, quality: 0.9 });
