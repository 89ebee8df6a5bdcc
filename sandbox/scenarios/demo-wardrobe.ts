// Cosmetics of the demo's people. The richest have the finest.
import { PRIVILEGE_CARDS } from '@/shared/privilege-cards';
import { RECRUITER_REWARDS } from '@/shared/recruiter-rewards';
import type { EquipSlot } from '@/shared/wire/store';
import { giveCosmetic } from '../world/cosmetics';
import { setCustomId } from '../world/custom-ids';
import { give } from '../world/inventory';
import { extendCard } from '../world/privilege-cards';
import type { Person } from '../world/records';
import { giveSvipVoucher } from '../world/svip-vouchers';
import { dressIn } from '../world/wardrobe';
import type { World } from '../world/world';

/** Keys of cosmetics, from the finest to the simplest. */
const FRAMES = [
  'frame_gold_wings_heart',
  'frame_red_gold_dragon',
  'frame_gold_starry_halo',
  'frame_gold_lion_crest',
  'frame_pink_gold_fire_wings',
  'frame_ruby_gold_wreath',
  'frame_rose_gold_ornate',
  'frame_gold_green_curtain_flame',
  'frame_gold_music_notes',
  'frame_pink_roses',
  'frame_cricket_gold',
  'frame_gold_ring_dice',
];
const RIDES = [
  'ride_royal_elephant',
  'ride_swan_queen',
  'ride_gold_sports_car',
  'ride_neon_spacecraft',
  'ride_flying_carpet',
  'ride_tavrio_rickshaw',
];

const BUBBLES = [
  'zefa_bubble_celestial_wings',
  'zefa_bubble_dragon_flame',
  'zefa_bubble_royal_sapphire',
  'zefa_bubble_aurora_borealis',
  'zefa_bubble_gold_red_roses',
  'store_b2',
  'store_b5',
  'store_a5',
  'store_a2',
];
const MIC_WAVES = [
  'gold-aura',
  'angel-halo',
  'dual-aura',
  'lightning-ring',
  'fire-pulse',
  'neon-pulse',
  'sakura-swirl',
  'heartbeat',
  'bubble-pop',
];
const PROFILE_THEMES = [
  'theme_golden_palace',
  'theme_cosmic_nebula',
  'theme_sakura_twilight',
  'theme_enchanted_lotus',
  'theme_cyberpunk_neon',
];

/** How many different things people of similar wealth choose from, so that they don't all look the same. */
const CHOICE = 5;

/**
 * One SVIP tier weighs as much as five VIP tiers or 100 levels. SVIP 2 with VIP 3 and level 40
 * gives 200 + 60 + 40 = 300.
 */
const wealthOf = ({ svipTier, vipTier, blueLevel }: Person) => svipTier * 100 + vipTier * 20 + blueLevel;

/** Gives things to all SVIPs and to one in `oneIn` of the others. The richest get the finest. */
function handOut(
  things: string[],
  oneIn: number,
  people: Person[],
  give: (to: Person, thing: string) => void,
) {
  // Counts the people who got something, not the places, so that the choice moves on by one with
  // each gift.
  let given = 0;
  for (const [place, person] of people.entries()) {
    // `place` counts everybody, SVIPs too, so the share among the others is roughly, not exactly,
    // one in `oneIn`.
    if (person.svipTier === 0 && place % oneIn > 0) continue;
    // Start of a window of `CHOICE` things that slides down the list as wealth falls. With 12
    // frames and 100 people, place 0 chooses from frames 0 to 4, place 50 from 4 to 8 and place 99
    // from 7 to 11. A list needs at least `CHOICE` entries; with exactly five, everybody shares
    // one window.
    const finest = Math.floor((place / people.length) * (things.length - CHOICE + 1));
    give(person, things[finest + (given++ % CHOICE)]!);
  }
}

/**
 * Ranks people once, richest first as `handOut` expects, and uses that ranking for every slot.
 * `toSorted` leaves the caller's array as it is.
 */
export function dress(world: World, people: Person[]): void {
  const byWealth = people.toSorted((a, b) => wealthOf(b) - wealthOf(a));
  const things: [slot: EquipSlot, oneIn: number, keys: string[]][] = [
    ['frame', 3, FRAMES],
    ['ride', 3, RIDES],
    ['bubble', 4, BUBBLES],
    ['micWave', 2, MIC_WAVES],
    ['profileTheme', 3, PROFILE_THEMES],
  ];
  for (const [slot, oneIn, keys] of things)
    handOut(keys, oneIn, byWealth, (person, key) => dressIn(world, person, slot, key));
}

/**
 * Wardrobes of the accounts that people sign in to. They wear no rides, whose animation would
 * cover each room they enter.
 */
export function fillWardrobes(world: World, asha: Person, ravi: Person, meera: Person): void {
  dressIn(world, asha, 'frame', 'frame_pink_roses');
  dressIn(world, asha, 'bubble', 'zefa_bubble_pink_gold_hearts');
  dressIn(world, asha, 'micWave', 'sakura-swirl');
  dressIn(world, asha, 'profileTheme', 'theme_sakura_twilight');
  // Owned but not put on, unlike the things above. Days count from now and may be fractions: 0.4
  // is 9.6 hours, and a negative number is a rental that has already run out.
  const rented: [key: string, days: number][] = [
    ['frame_pink_gold_fire_wings', 23],
    ['frame_red_gold_dragon', 0.4],
    // Ended yesterday.
    ['frame_gold_music_notes', -1],
    ['store_a1', 5],
    ['zefa_bubble_aurora_borealis', 12],
    ['ride_gold_sports_car', 6],
    ['ride_swan_queen', 27],
    ['fire-pulse', 3],
    ['heartbeat', -2],
    ['theme_cosmic_nebula', 19],
    ['cyberpunk-neon', 25],
    ['sakura-night', 4],
  ];
  for (const [key, days] of rented) giveCosmetic(world, asha.id, key, 'store', days);
  giveCosmetic(world, asha.id, 'ride_tavrio_rickshaw', 'reward');

  // Fills in what Asha's vouchers have in common. The type of `gives` is taken from the third
  // parameter of `give`, so the two cannot drift apart.
  const voucher = (key: string, days: number, more: { param?: string; gives?: Parameters<typeof give>[2] }) =>
    give(world, asha.id, { category: 'voucher', key, days, source: 'reward', ...more });
  voucher('custom_id_5', 30, { param: '5-6:15d' });
  voucher('custom_id_lease', 60, {});
  voucher('svip_trial', 14, {
    param: 'SVIP 3 · 3 Days',
    gives: { category: 'svip', key: '3', days: 3 },
  });
  voucher('frame_trial', 10, {
    param: 'Lion Crest · 7 Days',
    gives: { category: 'frame', key: 'frame_gold_lion_crest', days: 7 },
  });

  extendCard(world, asha, PRIVILEGE_CARDS.weekly, 5);
  // The reward for the first friend they have invited.
  for (const { id } of [asha, ravi]) give(world, id, { ...RECRUITER_REWARDS[0]!.gives, source: 'reward' });

  giveSvipVoucher(world, asha.id, 2, 3);
  giveSvipVoucher(world, asha.id, 4, 2);

  dressIn(world, ravi, 'micWave', 'sound-bars');
  // Goes into the wardrobe without being worn; the mic wave above is the one thing Ravi puts on
  // here.
  giveCosmetic(world, ravi.id, 'frame_cricket_gold', 'store', 9);
  dressIn(world, meera, 'frame', 'frame_gold_starry_halo');
  // Given with the source 'role', like the custom id below, while her frame and theme use the
  // default source.
  dressIn(world, meera, 'micWave', 'sovereign_mic_wave', 'role');
  dressIn(world, meera, 'profileTheme', 'theme_golden_palace');
  setCustomId(world, meera, '77777', 'role');
}
