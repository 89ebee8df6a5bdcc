// Themes and wallpapers of rooms, and emojis.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { coupleLevelOf } from '@/shared/couple-rewards';
import { RANK_PERKS } from '@/shared/rank-perks';
import { unlocksWallpaper } from '@/shared/room-levels';
import type { EmojiTabs, RoomEmoji } from '@/shared/wire/room-administration';
import { ownPicture, requiredText } from '../../http/input';
import { refuse } from '../../http/refusal';
import { del, get, open, post, put } from '../../http/route';
import { coupleOf } from '../../world/bonds';
import { requirePerk } from '../../world/perks';
import type { Person, Room } from '../../world/records';
import { requireRight } from '../../world/room-roles';
import { THEME_PICTURES, themePicture, themesFor } from '../../world/room-themes';
import { roomById } from '../../world/rooms';
import { keepUpload } from '../../world/uploads';
import type { World } from '../../world/world';
import { manifest } from '../assets';

/**
 * Holds the pictures behind the theme routes; each is stored there as "theme_" plus the name that
 * the URL carries.
 */
const BACKDROPS = join(__dirname, '../../../assets/banners');
/**
 * This is 3 MiB: 3 × 1024 × 1024 = 3,145,728 bytes. It applies to the video only, not to its
 * poster.
 */
const MAX_VIDEO_BYTES = 3_145_728;
/**
 * The tabs that emojisFor fills. An emoji of the catalogue whose tab is not listed here is left
 * out of the answer.
 */
const EMOJI_TABS = ['basic', 'love', 'cp', 'lucky'];
/** Emojis that are small games, and not in the catalogue of pictures. */
const LUCKY_GAMES = {
  dice: 'Dice',
  coin: 'Coin',
  hotcold: 'Hot or Cold',
  rps: 'Rock Paper Scissors',
  number: 'Lucky Number',
};
/** The level from which a couple has the emojis of the tab "cp". */
const CP_LEVEL = coupleLevelOf('cp_emojis');

/**
 * The routes that alter a room's look end here, so that the version goes up and the people in the
 * room hear of it each time. Call it after the checks, because it changes the room at once.
 */
function changeLooks(world: World, room: Room, change: Partial<Room>) {
  // The version comes after the change, so a change can't set it itself. A room at version 4 is at
  // 5 afterwards, even if the look stays the same.
  Object.assign(room, change, { themeVersion: room.themeVersion + 1 });
  const { theme, themeVersion, backgroundUrl, customTheme, decoration } = room;
  // Reads the room after the update, so the message carries the whole look and not just the
  // changed fields.
  world.broadcast(room.id, 'ROOM_THEME_UPDATED', {
    themeKey: theme,
    themeVersion,
    backgroundUrl: backgroundUrl ?? '',
    customTheme,
    ...(decoration && { decoration }),
  });
}

/**
 * Sorts the catalogue's keys into tabs by their path. "emojis/love/big-heart" goes to the tab
 * "love" under the name "Big Heart".
 */
function emojisFor(world: World, user: Person): EmojiTabs {
  // Without a partner the level is 0.
  const coupleLevel = coupleOf(world, user.id)?.level ?? 0;
  const assets = manifest().assets as Record<string, { url?: string } | undefined>;
  // Each tab starts with an empty list, so one without emojis is still in the answer.
  const tabs: Record<string, RoomEmoji[]> = Object.fromEntries(EMOJI_TABS.map((tab) => [tab, []]));
  for (const [key, asset] of Object.entries(assets)) {
    const [family, tab = '', name] = key.split('/');
    // Skips other assets and keys with fewer than three parts. The tab "lucky" is filled from
    // LUCKY_GAMES below instead.
    if (family !== 'emojis' || !name || tab === 'lucky') continue;
    // If CP_LEVEL were 3, a couple at level 2 would see these emojis locked, with the level to
    // reach, and a couple at level 3 would have them open.
    const isLocked = tab === 'cp' && coupleLevel < CP_LEVEL;
    tabs[tab]?.push({
      key,
      name: name.replaceAll('-', ' ').replace(/\b[a-z]/g, (letter) => letter.toUpperCase()),
      ...(asset?.url && { asset: { url: asset.url } }),
      locked: isLocked,
      ...(isLocked && { unlock: { kind: 'cp', level: CP_LEVEL } }),
    });
  }
  tabs.lucky = Object.entries(LUCKY_GAMES).map(([game, name]) => ({
    key: `emojis/lucky/${game}`,
    name,
    locked: false,
  }));
  return { tabs };
}

export const routes = [
  open.get(`${THEME_PICTURES}/:file`, async ({ params, reply }) => {
    // The name may hold only small letters and underscores, so it can't contain a slash or a dot
    // that would lead to another folder.
    const name = /^([a-z_]+)\.webp$/.exec(params.file)?.[1];
    // A failed read becomes null, so a missing picture and a malformed name end in the same 404.
    const picture = name && (await readFile(join(BACKDROPS, `theme_${name}.webp`)).catch(() => null));
    if (!picture) throw refuse(404, 'NOT_FOUND', 'No such picture.');
    // Browsers and proxies may keep the picture for 86,400 seconds, which is one day.
    return reply.type('image/webp').header('cache-control', 'public, max-age=86400').send(picture);
  }),

  get('/themes', ({ world, user }) => themesFor(world, user)),

  get('/emojis', ({ world, user }) => emojisFor(world, user)),

  post('/rooms/:id/theme', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    const key = requiredText(body.themeKey, 'The theme');
    // Looks among the themes for this user, because their ownership decides whether the theme is
    // locked.
    const theme = themesFor(world, user).find((candidate) => candidate.key === key);
    if (!theme) throw refuse(404, 'NOT_FOUND', 'This theme is no longer offered.');
    if (theme.ownership.state === 'locked')
      throw refuse(403, 'THEME_LOCKED', 'Get this theme in the store first.');
    // Choosing a theme also replaces the wallpaper and removes the uploaded custom theme.
    changeLooks(world, room, { theme: key, backgroundUrl: theme.backgroundUrl, customTheme: null });
    return {};
  }),

  put('/rooms/:id/custom-theme', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    const isVideo = body.kind === 'video';
    // A video needs its perk at any room level. An image needs one only while the room's level
    // doesn't unlock wallpapers.
    if (isVideo) requirePerk(user, RANK_PERKS.animatedRoomTheme);
    else if (!unlocksWallpaper(room.level)) requirePerk(user, RANK_PERKS.customRoomTheme);
    const url = keepUpload(
      world,
      body.data,
      [isVideo ? 'video' : 'image'],
      isVideo ? MAX_VIDEO_BYTES : undefined,
    );
    const posterUrl = isVideo ? keepUpload(world, body.poster, ['image']) : null;
    // Leaves the theme and the wallpaper as they are, so that deleting the custom theme later
    // needs to clear only this field.
    changeLooks(world, room, { customTheme: { kind: isVideo ? 'video' : 'image', url, posterUrl } });
    return { url, posterUrl };
  }),

  del('/rooms/:id/custom-theme', ({ world, user, params }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'isOwner');
    changeLooks(world, room, { customTheme: null });
    return {};
  }),

  put('/rooms/:id/wallpaper', ({ world, user, params, body }) => {
    const room = roomById(world, params.id);
    requireRight(room, user, 'mayManage');
    // Without a wallpaper, the room shows the picture of its theme.
    const picture = ownPicture(body.backgroundUrl, room.backgroundUrl);
    changeLooks(world, room, { backgroundUrl: picture ?? themePicture(room.theme) });
    return {};
  }),
];
