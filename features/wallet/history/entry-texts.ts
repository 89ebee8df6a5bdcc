// Titles for entries of the wallet's history: those of the short list on the wallet's screen, and those of the full
// history.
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
  season_free: 'Season reward',
  free_spin: 'Free spin',
  diamonds_exchange: 'Diamonds exchange',
  super_diamonds_withdrawal: 'Super Diamonds withdrawal',
  svip_purchase: 'SVIP purchase',
};

/** The title in the short list. Other movements show the server's name for them. */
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
  weekly_room_target_owner: "Vovar's Bounty (Owner)",
  weekly_room_target_partner: "Vovar's Bounty (Partner)",
};

const UNNAMED = 'Transaction';

/** The first field with a title; null if it is not a text. */
function nameIn(note: Record<string, unknown>): string | null {
  const name = note.game || note.title || note.taskKey || note.message;
  return typeof name === 'string' ? name : null;
}

function nameInText(note: string): string {
  if (!/^\{.*\}$/s.test(note)) return note;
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
