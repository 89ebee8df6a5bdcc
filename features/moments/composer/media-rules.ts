// Limits for what can be attached to a moment, and the error messages.
import type { PickedPicture } from '@/lib/platform/pictures';
import type { PickedVideo } from '@/lib/platform/videos';

export const MAX_PHOTOS = 9;
export const LONGEST_TEXT = 500;
export const MAX_VIDEO_SECONDS = 60;
const MAX_PHOTO_BYTES = 32 * 1024 * 1024;
const MAX_VIDEO_BYTES = 25 * 1024 * 1024;
/** Defaults for what the picker doesn't report. */
const DEFAULTS = { durationMs: 5_000, sizeBytes: 10 * 1024 * 1024, mimeType: 'video/mp4' };

export interface PhotoItem {
  /** Identifies the photo when the order changes. */
  id: string;
  picture: PickedPicture;
  fileName: string;
  status: 'idle' | 'compressing' | 'uploading' | 'done' | 'error';
  uploadedUrl?: string;
  error?: string;
}

export interface VideoAttachment {
  uri: string;
  durationMs: number;
  sizeBytes: number;
  mimeType: string;
}

export type Refusal = [title: string, text: string];

export const isPhotoTooLarge = ({ fileSize }: Pick<PickedPicture, 'fileSize'>): boolean =>
  (fileSize ?? 0) > MAX_PHOTO_BYTES;

export const isVideoTooLong = ({ durationMs }: Pick<PickedVideo, 'durationMs'>): boolean =>
  (durationMs ?? 0) > MAX_VIDEO_SECONDS * 1000;

/** The attachment, or the reason why the clip can't be attached. */
export function checkVideo(video: PickedVideo): VideoAttachment | Refusal {
  const { uri, durationMs, fileSize, mimeType } = video;
  if (isVideoTooLong(video)) return ['Video Too Long', 'Moments video cannot exceed 60 seconds.'];
  const sizeBytes = fileSize ?? DEFAULTS.sizeBytes;
  if (sizeBytes > MAX_VIDEO_BYTES) return ['File Too Large', 'Video file size must be under 25 MB.'];
  return {
    uri,
    durationMs: Math.round(durationMs ?? 0) || DEFAULTS.durationMs,
    sizeBytes,
    mimeType: mimeType || DEFAULTS.mimeType,
  };
}

export function move<T>(list: readonly T[], from: number, by: -1 | 1): T[] {
  const moved = [...list];
  const [item] = moved.splice(from, 1);
  if (item !== undefined) moved.splice(from + by, 0, item);
  return moved;
}
