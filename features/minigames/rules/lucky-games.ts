// Rules of the games of chance.
import { formatNumber } from '@/lib/formatters';
import { GEM_ODDS } from '@/shared/gem-cascade';
import { CHEST_TIERS } from '@/shared/mystery-box';
import { ROUND_RULES } from '@/shared/round-rules';
import { figures, GOLD, MINT, PINK, type RulesEntry, SKY } from './entry';

/**
 * Turns the phase lengths of a round from milliseconds into seconds for the texts. A round is the
 * sum of its three phases: 20_000, 4_000 and 6_000 would give 20 seconds of betting and a round of
 * 30. Nothing is rounded, so 12_500 would show as 12.5. The parameter has the type of the `greedy`
 * rules, so the rules of another game passed in here need the same three fields.
 */
const secondsOf = ({ bettingMs, calculatingMs, resultMs }: (typeof ROUND_RULES)['greedy']) => ({
  betting: bettingMs / 1_000,
  round: (bettingMs + calculatingMs + resultMs) / 1_000,
});
/**
 * Feeds the `greedy` entry: the round length goes into the subtitle and the betting time into "How
 * to Play". Both therefore follow a change of the shared round rules, while the odds and
 * multipliers beside them are fixed text.
 */
const WHEEL = secondsOf(ROUND_RULES.greedy);
/**
 * Feeds the `lucky_fruit` entry, whose key differs from the `fruit-slot` key used in the shared
 * rules. Here the betting time is in the subtitle and the round length in the stats.
 */
const FRUIT = secondsOf(ROUND_RULES['fruit-slot']);
/**
 * `exactRtp` is a fraction: 0.9534 would become "95.34%". The badge and the first stat share this
 * one string, so they can't differ. `toFixed` rounds to the nearest value, so the shown figure can
 * be slightly above the exact one.
 */
const GEM_RTP = `${(GEM_ODDS.exactRtp * 100).toFixed(2)}%`;

/**
 * The texts are built once, when the module loads, and a lookup with an unknown key gives
 * `undefined`. The typed odds depend on each other, so change them together. In `greedy`, Tomato
 * wins alone in 19.48% of rounds and also with Salad, about 0.22% at 1 in 446: 5 * 19.7% gives the
 * 98.5% in the badge. In `fruit_lucky77`, 7 * 14.11% and 2.3 * 42.94% both give 98.8%. The chest
 * prices are read from `CHEST_TIERS` and appear in the order of its keys. `figures` colours the
 * stats by position, so reordering them also moves the colours.
 */
export const luckyGameRules: Record<string, RulesEntry> = {
  greedy: {
    title: 'Varuzi Voz Rules & Odds',
    subtitle: `8 food tiles · a new round every ${WHEEL.round} seconds`,
    badge: 'No fee (98.5% RTP)',
    stats: figures(
      ['Return to Player', '98.5%'],
      ['Platform Fee', '0%'],
      ['Top Multiplier', '×45'],
      ['Combo Chance', '1 in 446'],
    ),
    sections: [
      {
        icon: 'restaurant',
        iconColor: PINK,
        title: 'How to Play',
        description: `Pick a chip and tap up to 8 food tiles during the ${WHEEL.betting} seconds of betting. Then the wheel spins, and the next round starts soon after it stands.`,
        points: [
          'Tomato, Cabbage, Corn and Carrot pay 5× (19.48% each).',
          'Hotdog pays 10× (9.63%).',
          'BBQ Skewer pays 15× (6.34%).',
          'Ham pays 25× (3.72%).',
          'Steak pays 45× (1.96%).',
        ],
      },
      {
        icon: 'pie-chart',
        iconColor: GOLD,
        title: 'Pizza & Salad Combos',
        description: 'Quick bets that split your chip equally over a group of 4 tiles.',
        points: [
          "Pizza covers Hotdog, Skewer, Ham and Steak, and pays the winning tile's multiplier.",
          'Salad covers Tomato, Cabbage, Corn and Carrot, and pays 5× on all of them.',
        ],
      },
    ],
    notes: [
      'No platform fee: the multipliers you see are paid in full.',
      "Every outcome comes from the server's random engine.",
      'Gold Coins have no cash value.',
    ],
  },
  lucky_fruit: {
    title: 'Zuziv Urudi Rules & Odds',
    subtitle: `8 Bettable Fruit Tiles · ${FRUIT.betting}s of Betting`,
    badge: 'No fee (98.5% RTP)',
    stats: figures(
      ['Return to Player', '98.5%'],
      ['Platform Fee', '0%'],
      ['Top Multiplier', '×45'],
      ['Round Time', `${FRUIT.round}s`],
    ),
    sections: [
      {
        icon: 'sparkles',
        iconColor: GOLD,
        title: 'How to Play',
        description: 'Choose your chips and tap fruit tiles before the countdown ends.',
        points: [
          'Orange, Lemon, Grapes and Cherry pay 5× (19.48% each).',
          'Apple pays 10× (9.63%).',
          'Watermelon pays 15× (6.34%).',
          'Mango pays 25× (3.72%).',
          'Strawberry pays 45× (1.96%).',
        ],
      },
    ],
    notes: [
      'Every tile returns the same 98.5% to its players.',
      'Winnings are credited at once, with no deduction.',
    ],
  },
  fruit_lucky77: {
    title: '77 Deza Rules & Odds',
    subtitle: 'Turntable Wheel · 3 Bettable Sectors · Continuous Action',
    badge: 'No fee (98.8% RTP)',
    stats: figures(
      ['Return to Player', '98.8%'],
      ['Lucky 77 Win', '×7.0'],
      ['Fruit Multiplier', '×2.3'],
      ['Platform Fee', '0%'],
    ),
    sections: [
      {
        icon: 'color-filter',
        iconColor: SKY,
        title: 'How to Play',
        description:
          'Bet on at most two of the three spots (77, Watermelon, Plum) during the 30 seconds of betting.',
        points: [
          'Lucky 77 pays 7× (14.11%), at 98.8% RTP.',
          'Watermelon pays 2.3× (42.94%), at 98.8% RTP.',
          'Plum pays 2.3× (42.94%), at 98.8% RTP.',
        ],
      },
      {
        icon: 'flame',
        iconColor: PINK,
        title: 'Daily Ranking Jackpot',
        description: 'The top bettors share the daily jackpot pool every night at midnight IST.',
      },
    ],
    notes: ['No platform fee.', 'Every spin is verified by the central random generator.'],
  },
  mystery_box: {
    title: 'Mystery Box Rules & Odds',
    subtitle: 'Sapphire, Emerald & Royal Tiers · 95% RTP',
    badge: 'Provably Fair (95% RTP)',
    stats: figures(
      ['Return to Player', '95.0%'],
      ['Top Multiplier', '×50'],
      ['Chest Tiers', '3 Tiers'],
      ['Bonus Drops', 'Ride & Frame Trials'],
    ),
    sections: [
      {
        icon: 'cube',
        iconColor: SKY,
        title: 'Chest Tiers & Buy-In',
        description: 'Choose a tier and tap the chest to reveal your multiplier.',
        points: Object.values(CHEST_TIERS).map(
          ({ name, cost }) => `${name}: ${formatNumber(cost)} Gold per entry.`,
        ),
      },
      {
        icon: 'stats-chart',
        iconColor: GOLD,
        title: 'Multipliers & Odds',
        description:
          'A chest holds 0.1×, 0.3×, 0.5×, 1×, 2×, 5×, 10× or 50× of its price, with an average RTP of 95.00%.',
        points: [
          'A 10% bonus chance unlocks a trial of a store frame or a ride for 1 to 3 days.',
          'Every opening comes with its own sounds and a shower of sparks.',
        ],
      },
    ],
    notes: [
      'Gold Coins only. Winnings have no cash value.',
      'Every roll is made by the server, as one step with your payment.',
    ],
  },
  gem_cascade: {
    title: 'Zer Edodari Rules & Odds',
    subtitle: '6×6 Cluster-Pays Slot with Gravity Drops',
    badge: `Provable ${GEM_RTP} RTP`,
    stats: figures(
      ['Provable RTP', GEM_RTP],
      ['Hit Frequency', `${(GEM_ODDS.hitFrequency * 100).toFixed(1)}%`],
      ['Max Ladder', '×8 Cap'],
      ['Grid Size', '6×6 Vault'],
    ),
    sections: [
      {
        icon: 'sparkles',
        iconColor: PINK,
        title: 'How to Play',
        description: 'Spin the 6×6 grid and let the gems fall.',
        points: [
          'Clusters of 5 or more equal gems, joined side by side, explode and pay by their size.',
          'The Wild Star Prism stands for any paying symbol next to it, and joins the higher cluster.',
          'Exploded gems vanish, the rest drop, and new gems fall in.',
        ],
      },
      {
        icon: 'trending-up',
        iconColor: MINT,
        title: 'Multiplier Ladder',
        description: 'Cascades in a row within one spin step the multiplier up: ×1, ×2, ×3, ×5, ×8.',
      },
    ],
    notes: [
      'A certified catalogue (version 1) with a provable ceiling.',
      'Gold Coins are virtual and have no cash value.',
    ],
  },
};
