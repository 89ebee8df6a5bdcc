// Tabs of the gift drawer: which gifts they contain, their order and their names.
import type { Gift } from '@/shared/wire/gift';
import { emojiOf } from '../flight/gift-emojis';
import { GIFT_DISPLAY_NAMES } from './display-names';

export const GIFT_DRAWER_TABS = [
  { value: 'basic', label: 'tabBasic', spoken: 'tabBasicGifts' },
  { value: 'lucky', label: 'tabLucky', spoken: 'tabLuckyGifts' },
  { value: 'luxury', label: 'tabLuxury', spoken: 'tabLuxuryGifts' },
  { value: 'broadcast', label: 'tabBroadcast', spoken: 'tabBroadcastGifts' },
  { value: 'super_coin', label: 'tabSuperCoin', spoken: 'tabSuperCoinGifts' },
  { value: 'cp_exclusive', label: 'tabCpExclusive', spoken: 'tabCpExclusiveGifts' },
  { value: 'customization', label: 'tabCustomization', spoken: 'tabCustomizationGifts' },
] as const;

export type GiftTab = (typeof GIFT_DRAWER_TABS)[number]['value'];

/** These are no longer sold. The catalogue only keeps them for old messages. */
export const REMOVED_GIFT_NAMES: ReadonlySet<string> = new Set([
  'Small Lamp 2',
  'Magic Lamp Small 2',
  'Small Lamp',
  'Magic Lamp Small',
  'Green Chest',
  'Treasure Chest Green',
  'Magic Lamp 2',
  'Purple Chest',
  'Treasure Chest Purple',
  'Blue Chest',
  'Treasure Chest Blue',
  'Magic Lamp 1',
]);

export const isSuperCoinGift = ({ currency, category }: Gift): boolean =>
  currency === 'super_coin' || category === 'super_coin';

/**
 * The price of one gift, in the currency in which it is paid. It must be exactly what the server takes: after a lost
 * answer, the payment is found by its amount.
 */
export const unitPrice = ({ coinCost, superCoinCost }: Gift, isSuperCoin: boolean): number =>
  isSuperCoin ? (superCoinCost ?? coinCost) : coinCost;

const goldPrice = ({ coinCost }: Gift) => coinCost;
const orderOf = ({ customizationMeta, sortOrder }: Gift) => customizationMeta?.sortOrder ?? sortOrder ?? 0;

function shelfOf(tab: GiftTab): [belongs: (gift: Gift) => boolean, order: (gift: Gift) => number] {
  if (tab === 'cp_exclusive') return [({ cpExclusive }) => !!cpExclusive, goldPrice];
  if (tab === 'super_coin') return [isSuperCoinGift, (gift) => unitPrice(gift, true)];
  if (tab === 'customization') return [({ category }) => category === tab, orderOf];
  return [(gift) => gift.category === tab && !isSuperCoinGift(gift), goldPrice];
}

export function filterDrawerGifts(gifts: readonly Gift[] | undefined, tab: GiftTab): Gift[] {
  const [belongs, order] = shelfOf(tab);
  return (gifts ?? [])
    .filter(({ name, category }) => category !== 'rings' && !REMOVED_GIFT_NAMES.has(name))
    .filter((gift) => (tab === 'cp_exclusive' || !gift.cpExclusive) && belongs(gift))
    .sort((a, b) => order(a) - order(b));
}

export function formatGiftDisplayName(name: string): string {
  const trimmed = name.trim();
  return Object.hasOwn(GIFT_DISPLAY_NAMES, trimmed) ? GIFT_DISPLAY_NAMES[trimmed]! : trimmed;
}

/** Shown for gifts without an image. */
export const giftFallbackEmoji = emojiOf;
