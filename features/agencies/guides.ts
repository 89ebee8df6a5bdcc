// Texts for the help sheets about agencies, cash-outs, families and coin sellers. They are not translated.

import type { HelpContent, HelpStat } from '@/ui/sheets/info-help-modal';
import { hues } from '@/ui/theme';

/**
 * Takes the colors first and the texts second, so that each palette is fixed once and then reused
 * for many figures. `green('Joining Fee', '100% Free')`, for example, gives an object with that
 * label and value, `hues.green[400]` as its color and `hues.green[500]` as its border. The value
 * is a finished text: nothing here calculates or formats it, so units, percent signs and currency
 * belong in the string.
 */
const stat =
  (color: string, borderColor: string) =>
  (label: string, value: string): HelpStat => ({ label, value, color, borderColor });
/**
 * These three palettes must stay above the guides. The guides are built as soon as the module
 * loads, and a `const` cannot be read before its own line has run, so moving a palette below them
 * would throw on import. Each guide uses each palette once, so its three figures can be told apart
 * by color.
 */
const green = stat(hues.green[400], hues.green[500]);
/**
 * Text and border share one shade here, while the other two palettes take a different shade for
 * the border. The second argument is still required, because `stat` has no default for it.
 */
const amber = stat(hues.amber[400], hues.amber[400]);
/**
 * Its place in the row is up to the guide: the figures stand in the order of the `stats` array,
 * not in the order in which the palettes are declared.
 */
const sky = stat(hues.sky[300], hues.sky[400]);

/**
 * The portal spreads this object into the props of its help sheet, so each key here must be a prop
 * of that sheet. The figures are plain text and stand in several places: the 20% and the 45%
 * appear in `stats` and again under the target sheet, and the rule of 8 days and 15 hours is also
 * written on the picture that leaders send out. A changed rule has to be changed in all of them.
 * On the tiers, the text means that gifts between two tiers pay as the lower one: with tiers at 1M
 * and 2M, 1.7M pays as 1M.
 */
export const AGENCY_HOST_GUIDE: HelpContent = {
  title: 'Agency & Host Program Guide',
  subtitle: 'Earn Super Diamonds, monthly target bonuses and creator perks.',
  badge: 'CREATOR PROGRAM',
  stats: [
    green('Joining Fee', '100% Free'),
    amber('Gift Share', '20% Instant'),
    sky('Target Bonus', '45% Host'),
  ],
  sections: [
    {
      icon: 'radio',
      iconColor: hues.gold.pure,
      title: 'What is an Agency?',
      description: 'An official organisation that finds hosts for the rooms of Tavrio and backs them.',
      points: [
        'Joining an agency costs nothing.',
        'Founding one takes the agency-boss certification and an application.',
      ],
    },
    {
      icon: 'trending-up',
      iconColor: '#4EFA8B',
      title: 'Host Benefits & Support',
      description: 'Who hosts with an agency is seen, and never alone.',
      points: [
        'A host frame when you join, and the Top Host frame for as long as you complete your monthly targets.',
        'The badge of your agency on your profile and on your seat.',
        'Help from your agency boss, and promotion for your room.',
      ],
    },
    {
      icon: 'trophy',
      iconColor: hues.purple[500],
      title: 'Monthly Target Sheet',
      description: 'Each month counts the Super Coin gifts you receive and the time you host.',
      points: [
        '20% of every Super Coin gift is yours at once, in Super Diamonds.',
        'Reaching a tier pays a bonus at the end of the month: 45% to the host, 5% to the agency owner.',
        'What lies above your tier and does not reach the next one earns nothing.',
        'Tiers up to ₹25,000 also need 8 valid days (days you log in) and 15 hosting hours.',
      ],
    },
    {
      icon: 'business',
      iconColor: hues.sky[400],
      title: 'Agency Boss Commission',
      description: 'Agency owners earn a commission on the diamonds that the hosts they recruited earn.',
    },
  ],
  footerNotes: [
    'Who belongs to which agency is recorded on the platform ledger.',
    'Bonuses follow the calendar month in Indian Standard Time.',
  ],
};

/** Not used yet. */
export const WITHDRAWAL_GUIDE: HelpContent = {
  title: 'Withdrawal & Currency Rules',
  subtitle: 'How to cash out Super Diamonds and convert Diamonds.',
  badge: 'OFFICIAL RULES',
  stats: [
    green('Cashout Rate', '100K SD = ₹5'),
    amber('Min Cashout', '10M SD (₹500)'),
    sky('Payout Route', 'Direct UPI'),
  ],
  sections: [
    {
      icon: 'cash',
      iconColor: '#4EFA8B',
      title: 'Super Diamonds (Withdrawable)',
      description: 'The diamonds that become money.',
      points: [
        'They come from Super Coin gifts received in rooms, and from nothing else.',
        '100,000 SD are worth ₹5.',
        'The smallest cash-out is 10,000,000 SD (₹500).',
        '1 SD converts into 1 Gold Coin or 1 Super Coin.',
      ],
    },
    {
      icon: 'diamond',
      iconColor: hues.sky[400],
      title: 'Diamonds (Gold Gifts)',
      description: 'Diamonds come from Gold Coin gifts.',
      points: ['1 Diamond exchanges for 0.4 Gold: 1,000 for 400.', 'Diamonds cannot be cashed out.'],
    },
    {
      icon: 'shield-checkmark',
      iconColor: hues.gold.pure,
      title: '1st Recharge Security Requirement',
      description: 'One top-up keeps spam and fraud away from withdrawals.',
      points: [
        'Top up coins for at least ₹10 once before your first withdrawal.',
        'Packs give Gold Coins and Super Coins: ₹1 gives 10,000 Gold and 100 SC.',
        'Once unlocked, withdrawing stays possible for good.',
      ],
    },
    {
      icon: 'flash',
      iconColor: hues.purple[500],
      title: 'Agency Host Program',
      description: 'Hosts of a verified agency earn more.',
      points: [
        '20% of every Super Coin gift at once as Super Diamonds, and a 45% bonus for a completed monthly target with enough hosting hours.',
        'A host frame when you join, and the Top Host frame for a completed target.',
        'Promotion on the agency leaderboard.',
      ],
    },
    {
      icon: 'time',
      iconColor: hues.sky[400],
      title: 'Processing Timeline & UPI',
      description: 'Payments go straight to your UPI ID, such as name@bank.',
      points: ['Processing takes 1 to 24 hours.', 'The wallet history shows the state of each payout.'],
    },
  ],
  footerNotes: [
    'Winnings from minigames never convert to Super Diamonds or rupees.',
    'Every payout is verified and processed as one ledger transaction.',
  ],
};

/**
 * The founding fee stands here twice, short as '5M Gold / 2M SC' in `stats` and in full as
 * 5,000,000 and 2,000,000 among the points, so both must change together. It is one or the other
 * currency, not the sum. The order of the points matters in the section on XP: 'So do daily
 * check-ins' continues the sentence about gifts and makes no sense without it. The roles (leader,
 * co-leader, member), the tier names and the limit of 100 members are fixed text too, and do not
 * follow a change of the rules elsewhere.
 */
export const CLAN_GUIDE: HelpContent = {
  title: 'Family (Clan) System',
  subtitle: 'Team up with your squad, level up your family, and unlock exclusive perks',
  badge: 'COMMUNITY',
  stats: [
    green('Clan Types', 'Free to Join'),
    amber('Founding Fee', '5M Gold / 2M SC'),
    sky('XP Sources', 'Gifts & Rooms'),
  ],
  sections: [
    {
      icon: 'shield-checkmark',
      iconColor: '#6366f1',
      title: 'What is a Family?',
      description: 'A community with a chat, rooms and a place on the family leaderboard of its own.',
      points: [
        'You apply, and the leader or a co-leader lets you in.',
        'Founding one costs 5,000,000 Gold Coins or 2,000,000 Super Coins, as you choose.',
        'The founding fee is paid once and is not refunded.',
        'A family has its own management, chat, custom tags and family wars.',
      ],
    },
    {
      icon: 'star',
      iconColor: hues.gold.pure,
      title: 'Family XP & Leveling Up',
      description: 'Whatever members do together lifts the family.',
      points: [
        'Gifts sent in voice rooms bring XP.',
        'So do daily check-ins and time spent in rooms.',
        'Higher levels raise its tier, from bronze to celestial: the badge beside the names of all members.',
      ],
    },
    {
      icon: 'ribbon',
      iconColor: hues.pink[500],
      title: 'Family Badges & Prestige',
      description: 'Everybody sees where you belong.',
      points: [
        'The name of your family and your role (leader, co-leader or member) show on your profile, on your seat and in chat, with the badge of the family’s tier.',
        'Co-leaders answer applications and look after the members.',
      ],
    },
  ],
  footerNotes: ['Every family has room for 100 members.', 'Gold Coins have no cash value.'],
};

/** Not used yet. */
export const COIN_SELLER_GUIDE: HelpContent = {
  title: 'Certified Coin Seller Network',
  subtitle: 'Become an official distributor, or buy coins safely through UPI.',
  badge: 'P2P RESELLER',
  stats: [
    green('Profit Margin', '10% Margin'),
    sky('Transfer Speed', 'Instant P2P'),
    amber('Min Balance', '10K Coins'),
  ],
  sections: [
    {
      icon: 'cash',
      iconColor: hues.emerald[500],
      title: 'What is a Coin Seller?',
      description:
        'A verified reseller of Tavrio coins, who takes payment from buyers by UPI and payment apps.',
    },
    {
      icon: 'pricetag',
      iconColor: hues.gold.pure,
      title: 'Seller Profit Margin & Benefits',
      description: 'Selling coins is a business of your own.',
      points: [
        'A margin of 10% on coins bought in bulk.',
        'A tool in the app that credits your buyers within seconds.',
        'The badge of a verified coin seller on your profile and in the directory.',
      ],
    },
    {
      icon: 'checkmark-circle',
      iconColor: hues.sky[400],
      title: 'Application Requirements',
      description: 'Who wants to sell needs:',
      points: [
        'at least 10,000 coins in the wallet,',
        'an active presence and a clean moderation record,',
        'a review by the administrators of the platform.',
      ],
    },
  ],
  footerNotes: ['Coin sellers keep active balances and fair prices.'],
};
