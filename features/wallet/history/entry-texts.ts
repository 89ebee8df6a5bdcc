// Titles for entries of the wallet's history: those of the short list on the wallet's screen, and those of the full
// history.
import { LUCKY_GAME_NAMES, TABLE_GAME_NAMES } from '@/shared/game-names';
import type { WalletActivity } from '@/shared/wire/wallet';

const SHORT_LIST_TITLES: Record<string, string> = {
  gift_sent: 'Gift sent',
  gift_received: 'Gift received',
  store_purchase: 'Store purchase',
  vip_purchase: 'VIP / SVIP',
  gold_purchase: 'Coin recharge',
  super_coin_purchase: 'Super Coin recharge',
  level_up_reward: 'Level-up reward',
  trial_reward: 'Welcome reward',
  withdrawal: 'Withdrawal',
  reseller_transfer: 'Reseller transfer',
  gacha_pull: 'Lucky Gacha',
  admin_adjustment: 'Support adjustment',
  game_payout: 'Game payout',
  game_buy_in: 'Game buy-in',
  platform_fee: 'Platform fee',
  daily_login: 'Daily login',
  quest: 'Quest reward',
  referral_reward: 'Invite reward',
  season_free: 'Season reward',
  free_spin: 'Free spin',
  diamonds_exchange: 'Diamonds exchange',
  super_diamonds_withdrawal: 'Super Diamonds withdrawal',
  svip_purchase: 'SVIP purchase',
  achievement_reward: 'Achievement reward',
  admin_stock_credit: 'Stock credit',
  agency_bonus: 'Agency bonus',
  agency_owner_bonus: 'Agency owner bonus',
  bottle_reward: 'Bottle reward',
  bounty_reward: 'Bounty reward',
  clan_creation: 'Family founding fee',
  cp_ring: 'CP ring',
  cp_unbind: 'CP parting fee',
  daily_chest: 'Daily chest',
  derized_lamp: 'Lamp reward',
  event_reward: 'Event reward',
  family_league: 'Family League prize',
  friend_cp_slot: 'CP place',
  game_bet: 'Game bet',
  game_refund: 'Game refund',
  kinship_slot: 'Kinship place',
  lamp_redeemed: 'Lamp reward',
  lucky_gift_win: 'Lucky gift win',
  lucky_pocket_received: 'Lucky pocket',
  lucky_pocket_refund: 'Lucky pocket refund',
  lucky_pocket_sent: 'Lucky pocket sent',
  podium_salute: 'Podium salute',
  prank_thrown: 'Prank',
  privilege_card: 'Privilege card',
  privilege_card_daily: 'Privilege card gold',
  reseller_reversal: 'Transfer reversed',
  rocket_reward: 'Rocket reward',
  room_chest: 'Room chest',
  room_task: 'Room task',
  season_pass: 'Season pass',
  super_diamond_conversion: 'Super Diamonds exchange',
  super_rocket_bag: 'Super Rocket bag',
  svip_daily_gold: 'SVIP daily gold',
  trivia_reward: 'Quiz reward',
  wedding_gift: 'Wedding gift',
  weekly_task_chest: 'Weekly chest',
  wishing_tree: 'Wishing tree',
  withdrawal_refund: 'Withdrawal refund',
};

/** The title in the short list. */
export const activityTitle = ({ type }: WalletActivity): string => SHORT_LIST_TITLES[type] ?? type;

const FULL_HISTORY_TITLES: Record<string, string> = {
  gold_purchase: 'Coin Top-Up Recharge',
  gift_sent: 'Gift Sent in Voice Room',
  gift_received: 'Gift Received',
  store_purchase: 'Store Cosmetic Unlocked',
  vip_purchase: 'VIP Tier Activation',
  withdrawal: 'Diamond Cashout Withdrawal',
  reseller_transfer: 'P2P Merchant Transfer',
  daily_login_claim: 'Daily Login Streak Bonus',
  clan_creation: 'Clan Founding Fee',
  rocket_reward: 'Room Rocket Prize',
  level_up_reward: 'Level Milestone Reward',
  trial_reward: 'Welcome Reward',
  weekly_room_target_owner: "Vovar's Bounty (Owner)",
  weekly_room_target_partner: "Vovar's Bounty (Partner)",
};

const UNNAMED = 'Transaction';

/** Notes may contain the server's code of a game. */
const GAMES: Record<string, string> = { ...LUCKY_GAME_NAMES, ...TABLE_GAME_NAMES };

/** The first field with a title; null if it is not a text. */
function nameIn(note: Record<string, unknown>): string | null {
  const name = note.game || note.title || note.taskKey || note.message;
  return typeof name === 'string' ? (GAMES[name] ?? name) : null;
}

function nameInText(note: string): string {
  if (!/^\{.*\}$/s.test(note)) return GAMES[note] ?? note;
  try {
    return nameIn(JSON.parse(note)) ?? note;
  } catch {
    return note;
  }
}

/** The title in the full history: the note, else the title of the type, else the type's own name. */
export function formatEntryType(type: unknown, note?: unknown): string {
  if (typeof note === 'string' && note) return nameInText(note);
  if (note && typeof note === 'object') return nameIn(note as Record<string, unknown>) ?? UNNAMED;
  const kind = typeof type === 'string' ? type : '';
  const words = kind.replaceAll('_', ' ').replace(/\b\w/g, (letter) => letter.toUpperCase());
  return FULL_HISTORY_TITLES[kind] ?? (words || UNNAMED);
}
