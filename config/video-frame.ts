/**
 * Address of the page that plays a video; the video's id is appended to it. The local sandbox, the only
 * backend without HTTPS, has a player page of its own.
 */
export const videoFrameOf = (apiBaseUrl: string): string =>
  process.env.EXPO_PUBLIC_VIDEO_FRAME_URL ||
  (apiBaseUrl.startsWith('http:') ? `${apiBaseUrl}/embed` : 'https://www.youtube.com/embed');
