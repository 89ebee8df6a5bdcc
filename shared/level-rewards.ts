// Permanent rewards for the milestones of both level tracks. The server adds bubbles and trial items.
import type { LevelTrack } from './wire/progression';

/** Every fifth level. */
export const MILESTONES: readonly number[] = Array.from({ length: 36 }, (_, i) => (i + 1) * 5);

/**
 * Gives `blue_5` for level 5 of the blue track. The track is part of the key because both tracks
 * share the same milestone levels.
 */
export const milestoneKey = (track: LevelTrack, level: number): string => `${track}_${level}`;

/** Both tracks have these medals. Their pictures are part of the application. */
export const MILESTONE_MEDALS: Readonly<Record<number, { key: string; title: string }>> = Object.fromEntries(
  [5, 10, 20, 30, 40].map((level) => [
    level,
    { key: `badge_level_${level}`, title: `Lv.${level} Milestone Medal` },
  ]),
);

/**
 * The position decides the level: the first theme belongs to level 10, the eighteenth to level
 * 180. Inserting one in the middle would rename the files of all later levels. The split treats a
 * line break and the indentation after it as one separator.
 */
const FRAME_THEMES =
  `bronze teal_platinum platinum_blue orange_gold platinum purple_platinum purple_gold red_gold blue_gold
  purple_gold_swords green_gold_bear pink_gold_wolf purple_gold_tiger blue_gold_lion red_gold_dragon gold_dragon
  gold_purple_dragon red_gold_dragon`.split(/\s+/);

/**
 * For gifters, index 0 becomes level 10 with
 * `frames/level_frames_svga/level_frame_lv10_bronze.svga`.
 */
const framesIn = (prefix: string): Readonly<Record<number, string>> =>
  Object.fromEntries(
    FRAME_THEMES.map((theme, i) => [(i + 1) * 10, `${prefix}lv${(i + 1) * 10}_${theme}.svga`]),
  );

/** A frame every ten levels. */
export const GIFTER_LEVEL_FRAMES = framesIn('frames/level_frames_svga/level_frame_');
/**
 * The folder is also listed in `PLAIN_ASSET_PREFIXES`. If it were renamed here alone,
 * `isPlainPath` would return false for these frames.
 */
export const POPULAR_LEVEL_FRAMES = framesIn('frames/popularity_frames_svga/pop_frame_');

export interface LevelRide {
  title: string;
  /** The animation. */
  assetUrl: string;
  iconUrl: string;
}

/**
 * Keyed by level. Levels without a ride, such as 30 and 60, have no entry.
 */
type Rides = Readonly<Record<number, LevelRide>>;

/**
 * `animations/fire_tiger` becomes `rides/animations/ride_fire_tiger` with the icon
 * `rides/icons/ride_fire_tiger`. The path needs its slash: without one, the default icon would be
 * `ride_undefined`. The third argument is for rides whose icon has another name than the
 * animation.
 */
const ride = (title: string, animation: string, icon = animation.split('/')[1]!): LevelRide => ({
  title,
  assetUrl: `rides/${animation.replace('/', '/ride_')}`,
  iconUrl: `rides/icons/ride_${icon}`,
});

/** The highest rides look alike on both tracks. */
const SHARED: Rides = {
  100: ride('Crystal Ice Tiger', 'animations/crystal_ice_tiger'),
  120: ride('Sheikh Red Carpet Limousine', 'animations/sheikh_red_carpet_limousine'),
  130: ride('Ice Qilin Spirit', 'animations/ice_qilin'),
  140: ride('Ghost Pirate Ship', 'animations/pirate_ship'),
  150: ride('Golden Imperial Eagle', 'svga/golden_eagle'),
  170: ride('Red Carpet Luxury Car', 'animations/red_carpet_car'),
  180: ride('Flaming Red Supercar', 'animations/red_supercar_flames'),
};

/**
 * `SHARED` is spread first, so an entry below with the same level would replace the shared ride.
 */
export const GIFTER_LEVEL_RIDES: Rides = {
  ...SHARED,
  20: ride('Green Lamborghini', 'animations/green_lamborghini'),
  40: ride('Phantom Black Superbike', 'animations/black_superbike'),
  50: ride('Cyber Neon Spacecraft', 'animations/neon_spacecraft'),
  70: ride('Golden Lion Spirit', 'animations/golden_lion_charge', 'golden_lion_spirit'),
  80: ride('Blazing Fire Tiger', 'animations/fire_tiger'),
  90: ride('Inferno Fire Horse', 'animations/fire_horse'),
  110: ride('Egyptian Sacred Cat', 'svga/egyptian_cat'),
  160: ride('Platinum Maserati', 'svga/platinum_maserati', 'black_maserati'),
};

/**
 * An animation can serve both tracks at different levels: `neon_spacecraft` is the ride of level
 * 70 here and of level 50 for gifters.
 */
export const POPULAR_LEVEL_RIDES: Rides = {
  ...SHARED,
  20: ride('Vintage Pink Cabriolet', 'animations/vintage_pink_car', 'pink_pegasus'),
  40: ride('Celestial Crystal Pegasus', 'animations/crystal_pegasus'),
  50: ride('Radiant Pink Phoenix', 'animations/pink_phoenix_small'),
  70: ride('Cyber Neon Spacecraft', 'animations/neon_spacecraft'),
  80: ride('Royal Jade Elephant', 'animations/jade_elephant'),
  90: ride('Celestial White Phoenix', 'animations/white_phoenix'),
  110: ride('Egyptian Sacred Bastet', 'svga/egyptian_cat'),
  160: ride('Platinum Royal Maserati', 'svga/platinum_maserati', 'black_maserati'),
};

export interface TrackRewards {
  /** Name of the track in texts. */
  word: 'Gifter' | 'Popular';
  frames: Readonly<Record<number, string>>;
  rides: Rides;
}

/**
 * Blue belongs to gifters and pink to popularity, the same pairing by which
 * `selectNormalizedProgression` picks its fields.
 */
export const TRACK_REWARDS: Record<LevelTrack, TrackRewards> = {
  blue: { word: 'Gifter', frames: GIFTER_LEVEL_FRAMES, rides: GIFTER_LEVEL_RIDES },
  pink: { word: 'Popular', frames: POPULAR_LEVEL_FRAMES, rides: POPULAR_LEVEL_RIDES },
};
