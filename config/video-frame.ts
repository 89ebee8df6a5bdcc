/**
 * The page that plays a video, followed by the video's id. The local sandbox, the only backend without encryption, has
 * films of its own behind the same few calls.
 */
export const videoFrameOf = (apiBaseUrl: string): string =>
  process.env.EXPO_PUBLIC_VIDEO_FRAME_URL ||
  (apiBaseUrl.startsWith('http:') ? `${apiBaseUrl}/embed` : 'https://www.youtube.com/embed');
