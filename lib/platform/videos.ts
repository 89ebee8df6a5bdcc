// Videos from the user's library.
import { File } from 'expo-file-system';
import { launchImageLibraryAsync, VideoExportPreset } from 'expo-image-picker';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import type { Picture } from './pictures';
import { withoutMetadata } from './without-metadata';

export interface PickedVideo {
  uri: string;
  durationMs: number | null;
  /** In bytes. */
  fileSize: number | null;
  mimeType: string | null;
}

/** Null if the user picked nothing. Some phones ignore `longestSeconds`. */
export async function pickVideo(longestSeconds?: number): Promise<PickedVideo | null> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: ['videos'],
    videoMaxDuration: longestSeconds,
    videoExportPreset: VideoExportPreset.H264_1280x720,
  });
  const [video] = assets ?? [];
  if (!video) return null;
  const { uri, duration, mimeType } = video;
  return {
    uri: await withoutMetadata(uri),
    durationMs: duration || null,
    // The size of the copy. The picker gives none, or that of the original before the phone converted it.
    fileSize: new File(uri).size || null,
    mimeType: mimeType ?? null,
  };
}

/** The first frame of a video, for its poster. */
export const firstFrame = (uri: string): Promise<Picture> =>
  getThumbnailAsync(uri, { time: 0, quality: 0.9 });
