// The seven days of login rewards, and their texts.

import type { TFunction } from 'i18next';
import { formatNumber } from '@/lib/formatters';
import type { DailyLoginStatus, RewardDay, TrialItem } from '@/shared/wire/rewards';

const coins = (day: number, amount: number): RewardDay => ({
  day,
  type: 'coins',
  amount,
  itemName: `${formatNumber(amount)} Coins`,
});

/** Shown if the server's response contains no rewards. */
const BUILT_IN: RewardDay[] = [
  ...[40_000, 50_000, 60_000, 80_000, 90_000, 100_000].map((amount, index) => coins(index + 1, amount)),
  { ...coins(7, 150_000), type: 'both', itemName: `${formatNumber(150_000)} Coins + 1-Day Trial Frame` },
];

export const rewardDaysOf = (status?: DailyLoginStatus): RewardDay[] =>
  status?.rewards?.length ? status.rewards : BUILT_IN;

export type DayState = 'claimed' | 'current' | 'upcoming';

export function dayStateOf(day: number, today: number, isClaimed: boolean): DayState {
  if (day > today) return 'upcoming';
  return day < today || isClaimed ? 'claimed' : 'current';
}

/** "40k" */
export const shortAmount = (amount: number): string =>
  amount >= 1000 ? `${amount / 1000}k` : String(amount);

const SLOTS: Record<string, string> = { frame: 'Frame', bubble: 'Bubble', ride: 'Ride' };
const slotLabel = ({ slot }: TrialItem) => (Object.hasOwn(SLOTS, slot) ? SLOTS[slot] : undefined);

/** Names a day's items. Beside coins there is little space, so the text only mentions the frame. */
export function itemsLabel({ amount, items = [] }: RewardDay): string {
  if (items.length === 0) return '';
  if (amount) return '+1d Frame';
  return items.map(slotLabel).filter(Boolean).join(' + ') || '1d Trial';
}

export const previewTitle = (day: number, item: TrialItem): string =>
  `Day ${day} Trial ${slotLabel(item) ?? item.slot}: ${item.name}`;

/** Describes the claimed reward. `itemName` may start with the coins: that part is left out, as `amount` names them. */
export function claimedText(reward: RewardDay | undefined, t: TFunction<'common'>): string {
  const { amount, itemName = '', items } = reward ?? {};
  const parts = [
    amount ? `+${formatNumber(amount)} ${t('coins')}` : '',
    itemName.replace(/^[\d,]+ Coins( \+ |$)/, '') || (items?.length ? t('oneDayFreeTrial') : ''),
  ];
  return parts.filter(Boolean).join(' + ') || t('rewardClaimed');
}
