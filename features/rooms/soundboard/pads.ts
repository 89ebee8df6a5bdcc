// All pads of the soundboard: buttons that play a short sound to the whole room.

export type PadGroup = 'hype' | 'comedy' | 'drama' | 'reactions';
export type PadPack = 'starter' | 'atmosphere';

export interface SoundboardPad {
  id: string;
  /** The English name. Screens show the translation of "pad_" + `id`. */
  name: string;
  /** Not used yet. */
  nameKey: string;
  group: PadGroup;
  pack: PadPack;
  durationMs: number;
  /** Not used yet: `getPadCdnUrl` knows where the files are. */
  assetId: string;
}

const pad = (
  id: string,
  name: string,
  group: PadGroup,
  pack: PadPack,
  durationMs: number,
): SoundboardPad => ({
  id,
  name,
  nameKey: `soundboard.pads.${id}`,
  group,
  pack,
  durationMs,
  assetId: `sounds/soundboard/${id}`,
});

export const SOUNDBOARD_PADS: readonly SoundboardPad[] = [
  pad('air_horn', 'Air Horn', 'hype', 'starter', 2241),
  pad('ooo', 'Ooo', 'hype', 'starter', 2425),
  pad('victory_fanfare', 'Fanfare', 'hype', 'starter', 2926),
  pad('drumroll', 'Drum Roll', 'drama', 'starter', 929),
  pad('gong', 'Gong', 'drama', 'starter', 1424),
  pad('crickets', 'Crickets', 'comedy', 'starter', 3000),
  pad('ding', 'Ding', 'reactions', 'starter', 1440),
  pad('applause', 'Applause', 'hype', 'atmosphere', 3000),
  pad('crowd_roar', 'Crowd Roar', 'hype', 'atmosphere', 3000),
  pad('group_giggling', 'Group Giggling', 'comedy', 'atmosphere', 3000),
  pad('lose_trumpet', 'Lose Trumpet', 'comedy', 'atmosphere', 1112),
  pad('screaming_chicken', 'Screaming Chicken', 'comedy', 'atmosphere', 3000),
  pad('heartbeat', 'Heartbeat', 'drama', 'atmosphere', 1800),
  pad('suspense_hit', 'Suspense Hit', 'drama', 'atmosphere', 3000),
  pad('whistle', 'Whistle', 'reactions', 'atmosphere', 2321),
  pad('i_love_you', 'I Love You', 'reactions', 'atmosphere', 2000),
  pad('kiss', 'Kiss', 'reactions', 'atmosphere', 3000),
  pad('boo', 'Boo', 'reactions', 'atmosphere', 2116),
  pad('cry', 'Cry', 'reactions', 'atmosphere', 3000),
];

export const SOUNDBOARD_GROUPS: readonly PadGroup[] = ['hype', 'comedy', 'drama', 'reactions'];

export const SOUNDBOARD_PACKS = {
  starter: { id: 'starter', name: 'Starter Pack', isFree: true },
  atmosphere: {
    id: 'atmosphere',
    name: 'Atmosphere Pack',
    isFree: false,
    storeAssetKey: 'sound_pack:atmosphere',
    costGold: 2_000_000,
    costSuperCoins: 200_000,
    durationDays: 30,
  },
} as const;

export const SOUNDBOARD_PAD_MAP: ReadonlyMap<string, SoundboardPad> = new Map(
  SOUNDBOARD_PADS.map((entry) => [entry.id, entry]),
);

export const getSoundboardPad = (padId: string) => SOUNDBOARD_PAD_MAP.get(padId);
export const getAllSoundboardPads = () => SOUNDBOARD_PADS;
export const getSoundboardPadsByGroup = (group: PadGroup) =>
  SOUNDBOARD_PADS.filter((entry) => entry.group === group);
export const getSoundboardPadsByPack = (pack: PadPack) =>
  SOUNDBOARD_PADS.filter((entry) => entry.pack === pack);

export const STARTER_PAD_IDS = getSoundboardPadsByPack('starter').map(({ id }) => id);
export const ATMOSPHERE_PAD_IDS = getSoundboardPadsByPack('atmosphere').map(({ id }) => id);
