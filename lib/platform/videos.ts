// Clips out of the user's library.
import { File } from 'expo-file-system';
import { launchImageLibraryAsync, VideoExportPreset } from 'expo-image-picker';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import type { Picture } from './pictures';
import { withoutNotes } from './without-notes';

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
  const { uri, duration, mimeType } = video;
  return {
    uri: await withoutNotes(uri),
    durationMs: duration || null,
    // Of the copy: the picker tells none, or that of a film which the phone has converted meanwhile.
    fileSize: new File(uri).size || null,
    mimeType: mimeType ?? null,
  };
}

/** The first picture of a clip, for a poster. */
export const firstFrame = (uri: string): Promise<Picture> =>
  getThumbnailAsync(uri, { time: 0, quality: 0.9 });
