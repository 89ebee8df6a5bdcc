// Payouts and chances of the games of chance. The backend draws by these tables, and the rules show them.

export interface Prize {
  id: string;
  name: string;
  /** Payout as a multiple of the stake. */
  multiplier: number;
  /** In percent. */
  chance: number;
}

/** The chance of each of a wheel's two combos, which pay four tiles at once. */
export const COMBO_CHANCE_PERCENT = 0.22;

/** Every wheel has these multipliers and chances, in the order of its tiles. */
const WHEEL: [multiplier: number, chance: number][] = [
  [5, 19.48],
  [5, 19.48],
  [5, 19.48],
  [5, 19.48],
  [10, 9.63],
  [15, 6.34],
  [25, 3.72],
  [45, 1.96],
];

const wheel = (names: Record<string, string>): Prize[] =>
  Object.entries(names).map(([id, name], place) => {
    const [multiplier, chance] = WHEEL[place]!;
    return { id, name, multiplier, chance };
  });

/** The tiles that users can bet on, in the order of their numbers. */
export const ROUND_PRIZES = {
  greedy: wheel({
    tomato: 'Tomato',
    cabbage: 'Cabbage',
    corn: 'Corn',
    carrot: 'Carrot',
    hotdog: 'Hotdog',
    skewer: 'Skewer',
    ham: 'Ham',
    steak: 'Steak',
  }),
  'hot-greedy': wheel({
    chili: 'Red Chili',
    taco: 'Spicy Taco',
    corn: 'Grilled Corn',
    fries: 'Spicy Fries',
    hotdog: 'Hotdog',
    skewer: 'BBQ Skewer',
    ribs: 'Sizzling Ribs',
    steak: 'Volcano Steak',
  }),
  'animal-rush': wheel({
    rabbit: 'Rabbit',
    panda: 'Panda',
    deer: 'Deer',
    sheep: 'Sheep',
    fox: 'Fox',
    wolf: 'Wolf',
    tiger: 'Tiger',
    lion: 'Lion',
  }),
  'fruit-slot': wheel({
    orange: 'Orange',
    lemon: 'Lemon',
    grapes: 'Grapes',
    cherry: 'Cherry',
    apple: 'Green Apple',
    watermelon: 'Watermelon',
    mango: 'Mango',
    strawberry: 'Strawberry',
  }),
  spin77: [
    { id: 'watermelon', name: 'Watermelon', multiplier: 2.3, chance: 42.94 },
    { id: 'plum', name: 'Plum', multiplier: 2.3, chance: 42.94 },
    { id: '77', name: 'Lucky 77', multiplier: 7, chance: 14.11 },
  ],
} satisfies Record<string, Prize[]>;

const chest = (multiplier: number, chance: number): Prize => ({
  id: String(multiplier),
  name: `${multiplier}×`,
  multiplier,
  chance,
});

/** Every chest has these prizes, whatever its price. */
export const CHEST_PRIZES: Prize[] = [
  chest(0.1, 16.7),
  chest(0.3, 26.1),
  chest(0.5, 25),
  chest(1, 18),
  chest(2, 10),
  chest(5, 3),
  chest(10, 1),
  chest(50, 0.2),
];
