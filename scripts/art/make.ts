/**
 * Draws the application's pictures: `npx tsx scripts/art/make.ts [group ...]`. Without a group, it draws all
 * of them.
 */
import { assets } from './assets';
import { badges } from './badges';
import { banners } from './banners';
import { blindDate } from './blind-date';
import { brand } from './brand';
import { campaignPosters } from './campaign-posters';
import { cards } from './cards';
import { carrom } from './carrom';
import { chest } from './chest';
import { coupleFrames } from './couple-frames';
import { coupleRings } from './couple-rings';
import { crashRocket } from './crash-rocket';
import { crests } from './crests';
import { currency } from './currency';
import { customFrames } from './custom-frames';
import { customIds } from './custom-ids';
import { familyArt } from './families';
import { gameBanners } from './game-banners';
import { gameIcons } from './game-icons';
import { gameSounds } from './game-sounds';
import { gems } from './gems';
import { illustrations } from './illustrations';
import { levelFrames } from './level-frames';
import { lucky77 } from './lucky-77';
import { ludo } from './ludo';
import { moments } from './moments';
import { people } from './people';
import { plaques } from './plaques';
import { pool } from './pool';
import { profileBackdrops } from './profile-backdrops';
import { profileThemes } from './profile-themes';
import { rankFrames } from './rank-frames';
import { rideParades } from './ride-parades';
import { rockets } from './rockets';
import { roomEvents } from './room-events';
import { roomLevels } from './room-levels';
import { rooms } from './rooms';
import { royalCourt } from './royal-court';
import { season } from './season';
import { specialBadges } from './special-badges';
import { tableGames } from './table-games';
import { roomThemes } from './themes';
import { tierFrames } from './tier-frames';
import { wheelTiles } from './wheel-tiles';

/**
 * Maps the names accepted on the command line to the functions that draw, and runs the chosen ones
 * one after another. The arguments go to make, which looks each name up here, waits for its
 * function and reports it as drawn. A name is the identifier of the import, not that of the
 * module: the pictures from './themes' are requested as roomThemes. The order of the entries is
 * the order of a full run.
 */
const groups: Record<string, () => Promise<void>> = {
  assets,
  brand,
  chest,
  people,
  rooms,
  roomEvents,
  roomThemes,
  profileThemes,
  profileBackdrops,
  roomLevels,
  royalCourt,
  banners,
  campaignPosters,
  badges,
  specialBadges,
  plaques,
  crests,
  familyArt,
  currency,
  customIds,
  coupleFrames,
  coupleRings,
  customFrames,
  rankFrames,
  illustrations,
  gameBanners,
  blindDate,
  gameIcons,
  tableGames,
  cards,
  ludo,
  pool,
  carrom,
  gameSounds,
  gems,
  wheelTiles,
  tierFrames,
  levelFrames,
  season,
  rideParades,
  moments,
  rockets,
  crashRocket,
  lucky77,
};

async function make(wanted: string[]) {
  // An empty list stands for all the names in the table. Given names run in the order typed, and a
  // name typed twice is drawn twice.
  for (const name of wanted.length ? wanted : Object.keys(groups)) {
    const draw = groups[name];
    // The check happens when the name's turn comes. With "chest nothing pool", chest is already
    // drawn when the error stops the run, and pool is not started.
    if (!draw) throw new Error(`No group "${name}". There are: ${Object.keys(groups).join(', ')}`);
    // Waiting here keeps the groups from overlapping, and a failure in one ends the run before the
    // next begins.
    await draw();
    console.log(`${name} drawn`);
  }
}

// The first two arguments are the program and the script, so the names start at the third.
make(process.argv.slice(2));
