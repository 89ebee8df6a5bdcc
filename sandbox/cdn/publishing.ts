// Which files leave the CDN encrypted, by the folders they lie in. The application tells them apart the same way.

const SEALED = [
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
// Language packs are read as they are.
const OPEN = [
  'i18n/',
  'banners/',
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
  'room/backgrounds/static/theme_',
];

/** Whether the file below "v2/" is a container. */
export function isSealed(path: string): boolean {
  const liesIn = (folder: string) => path.startsWith(folder);
  if (SEALED.some(liesIn)) return true;
  return !OPEN.some(liesIn) && !/frame_crystal_fire_palace|frame_pink_crystal_royal|\.poster\./.test(path);
}
