// What the people of the demo world wear around their pictures and arrive on: the richer, the finer.
import type { Person } from '../world/records';

/** From the finest to the simplest, by the names of the catalogue's cosmetics. */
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

/** People about equally rich choose among so many: nobody wants to look like their neighbour. */
const CHOICE = 5;

const wealthOf = ({ svipTier, vipTier, blueLevel }: Person) => svipTier * 100 + vipTier * 20 + blueLevel;

/** Gives the things to SVIPs and to one in `oneIn` of the others, the finest to the richest. */
function handOut(
  things: string[],
  oneIn: number,
  people: Person[],
  give: (to: Person, thing: string) => void,
) {
  let given = 0;
  for (const [place, person] of people.entries()) {
    if (person.svipTier === 0 && place % oneIn > 0) continue;
    const finest = Math.floor((place / people.length) * (things.length - CHOICE + 1));
    give(person, things[finest + (given++ % CHOICE)]!);
  }
}

export function dress(people: Person[]): void {
  const byWealth = people.toSorted((a, b) => wealthOf(b) - wealthOf(a));
  handOut(FRAMES, 3, byWealth, (person, frame) => {
    person.avatarFrame = frame;
  });
  handOut(RIDES, 3, byWealth, (person, ride) => {
    person.entryRide = ride;
  });
}
