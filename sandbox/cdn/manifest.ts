// The catalogue of the asset CDN: all files in its folder, described by their names and first bytes.
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { AssetFormat, AssetManifest, AssetRecord, Cosmetic } from '../../shared/wire/asset';
import { colorSize, type Measure, measure } from './measure';
import { CDN_FOLDER } from './pictures';
import { hasFixedAddress, isSealed } from './publishing';

const FORMATS: Record<string, AssetFormat> = {
  '.webp': 'webp',
  '.png': 'png',
  '.jpg': 'jpg',
  '.mp4': 'vap',
  '.svga': 'svga',
  '.pag': 'pag',
  '.mp3': 'audio',
  '.json': 'lottie',
};
/** Formats that the file's extension does not tell. */
const BY_FOLDER: [string, AssetFormat][] = [
  ['spine/', 'spine'],
  ['sprites/', 'sprite'],
  ['nine_patches/', 'ninepatch'],
  // Videos that use the whole frame, without a transparency mask beside the picture.
  ['levels/level_up/', 'video'],
  ['moments/', 'video'],
];
/**
 * The catalogue lists these files as encrypted if the CDN has an encrypted copy (`isSealed`). The poster of an encrypted
 * picture is its unencrypted copy.
 */
const ENCRYPTED =
  /^(?:gifts|rides|rocket)\/(?:animations|icons)\/|^(?:entrance_bars|cp_couple\/rings|sounds)\//;

/** Avatar frames have a hole in the middle for the user's picture. */
const FRAME = /^frames\/(?:avatar_|level_|popularity_|season\/)|^rocket\/rewards\/frames\//;
/** The diameter and the centre (x, y) of a frame's hole, as shares of the frame's width. */
const HOLE = [0.607, 0.5, 0.5];
const HOLES: Record<string, number[]> = {
  'frames/avatar_animated_svga/frame_crystal_fire_palace': [0.51, 0.5, 0.45],
  'frames/avatar_animated_svga/frame_pink_crystal_royal': [0.463, 0.5, 0.48],
  // In these two frames, the picture is drawn smaller than the hole.
  'frames/avatar_animated_svga/rocket_5_avatar_frame': [0.461, 0.5, 0.5],
  'rocket/rewards/frames/5': [0.461, 0.5, 0.5],
};

const COSMETICS: [folder: string, slot: string][] = [
  ['frames/avatar_', 'frame'],
  ['frames/level_', 'frame'],
  ['frames/popularity_', 'frame'],
  ['frames/season/', 'frame'],
  ['rides/animations/', 'ride'],
  ['rides/svga/', 'ride'],
];
/** Cosmetics without a picture of their own, and the cosmetic whose picture they show. */
const ALIASES = {
  new_joiner_frame: 'frame_ruby_gold_wreath',
  welcome_frame: 'frame_pink_gold_fire_wings',
  starter_frame: 'first_recharge_frame',
  gold_patron_frame: 'frame_gold_lion_crest',
  sovereign_frame: 'frame_pink_crystal_royal',
  galaxy_orb_frame: 'level_frame_lv130_purple_gold_tiger',
  agency_host_frame: 'frame_rose_gold_ornate',
  top_host_frame: 'frame_gold_starry_halo',
  official_frame: 'frame_gold_wings_heart',
  starter_ride: 'ride_tavrio_rickshaw',
  gold_patron_ride: 'ride_flying_carpet',
  sovereign_ride: 'ride_white_tiger',
  frame_gold_green_flame: 'frame_gold_green_curtain_flame',
  frame_red_dragon: 'frame_red_gold_dragon',
};

/** The size of one picture on a sprite sheet, from the description beside the sheet. */
function ofSheet(id: string): Measure {
  const [first] = JSON.parse(readFileSync(join(CDN_FOLDER, `${id}.json`), 'utf8')) as [Measure];
  return { width: first.width, height: first.height, animated: true, durationMs: null };
}

const described = new Map<string, { stamp: string; record: AssetRecord }>();

function describe(path: string, files: Set<string>): AssetRecord {
  const file = join(CDN_FOLDER, path);
  const { size, mtimeMs } = statSync(file);
  const stamp = `${size} ${mtimeMs}`;
  const known = described.get(path);
  if (known?.stamp === stamp) return known.record;

  const bytes = readFileSync(file);
  const version = createHash('sha256').update(bytes).digest('hex').slice(0, 8);
  const id = path.slice(0, -extname(path).length);
  const format = BY_FOLDER.find(([folder]) => path.startsWith(folder))?.[1] ?? FORMATS[extname(path)]!;
  const measured = format === 'sprite' ? ofSheet(id) : measure(path, bytes);
  const { animated, durationMs } = measured;
  const { width, height } = format === 'vap' ? colorSize(bytes, measured) : measured;
  const moves = animated || ['svga', 'pag', 'lottie', 'spine', 'sprite'].includes(format);
  const encrypted = ENCRYPTED.test(path) && isSealed(path);
  const poster = files.has(`${id}.poster.webp`) ? `/cdn/${id}.poster.webp` : null;
  const record: AssetRecord = {
    id,
    format,
    url: `/cdn/${encrypted ? 'v2/' : ''}${path}?v=${version}`,
    posterUrl: poster ?? (encrypted && format === 'webp' ? `/cdn/${path}` : null),
    width: width || 300,
    height: height || 300,
    animated: moves,
    durationMs,
    loops: moves && durationMs === null,
    encrypted,
  };
  if (FRAME.test(path)) {
    const [holeD, holeCx, holeCy] = (HOLES[id] ?? HOLE).map((share) => Math.round(share * record.width));
    Object.assign(record, { holeD, holeCx, holeCy });
  }
  described.set(path, { stamp, record });
  return record;
}

/** Posters and descriptions of sheets belong to another file; files with a fixed address are in no catalogue. */
const isUnlisted = (path: string, files: Set<string>) =>
  hasFixedAddress(path) ||
  path.includes('.poster.') ||
  (path.endsWith('.json') && files.has(path.replace(/json$/, 'webp')));

const FRESH_MS = 3000;
let current: { at: number; manifest: AssetManifest } | undefined;

/** Changes of files show after a few seconds. */
export function manifest(): AssetManifest {
  if (!current || Date.now() - current.at > FRESH_MS)
    current = { at: Date.now(), manifest: createManifest() };
  return current.manifest;
}

function createManifest(): AssetManifest {
  const paths = readdirSync(CDN_FOLDER, { recursive: true, encoding: 'utf8' })
    .map((path) => path.replaceAll('\\', '/'))
    .filter((path) => extname(path) in FORMATS && !/(?:^|\/)draft-/.test(path))
    .sort();
  const files = new Set(paths);
  const records = paths.filter((path) => !isUnlisted(path, files)).map((path) => describe(path, files));
  const cosmetics = records.flatMap(({ id }): [string, Cosmetic][] => {
    const slot = COSMETICS.find(([folder]) => id.startsWith(folder))?.[1];
    return slot ? [[id.slice(id.lastIndexOf('/') + 1), { slot, assetId: id }]] : [];
  });
  return {
    assets: Object.fromEntries(records.map((record) => [record.id, record])),
    cosmetics: Object.fromEntries(cosmetics),
    aliases: ALIASES,
  };
}
