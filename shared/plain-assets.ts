// Most files on the CDN are encrypted. These rules define the exceptions.

export const PLAIN_ASSET_PREFIXES = [
  'currency/',
  'ui_icons/',
  'branding/',
  'flags/',
  'store_items/',
  'rocket/rewards/',
  'room_themes/',
  'gifter/',
  'performer/',
  'emojis/',
  'frames/level_frames_svga/',
  'frames/popularity_frames_svga/',
  'sounds/soundboard/',
  'events/thumbnails/',
  'thumbs/',
];

const ENCRYPTED_PREFIXES = [
  'emojis/dice/',
  'emojis/static/',
  'emojis/cp/',
  'emojis/rock_paper_scissors/',
  'rides/animations/',
  'gifts/animations/',
  'entrance_bars/',
  'vip/rides/',
  'rocket/animations/',
];

/** Whether the file is served unencrypted. The path is relative to the CDN's version folder. */
export function isPlainPath(path: string): boolean {
  const startsWith = (prefix: string) => path.startsWith(prefix);
  if (ENCRYPTED_PREFIXES.some(startsWith)) return false;
  return (
    startsWith('banners/') ||
    startsWith('room/backgrounds/static/theme_') ||
    /frame_crystal_fire_palace|frame_pink_crystal_royal|\.poster\./.test(path) ||
    PLAIN_ASSET_PREFIXES.some(startsWith)
  );
}
