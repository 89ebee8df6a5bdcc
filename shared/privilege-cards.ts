// The two subscription cards and their benefits.

/** A benefit that the holder has while the card is active. */
export interface CardPerk {
  name: string;
  /** A category of cosmetics, "badge", or "unlock" for a feature. */
  category: string;
  key: string;
}

export interface PrivilegeCard {
  cardType: 'weekly' | 'monthly';
  productId: string;
  inrPrice: number;
  days: number;
  superCoins: number;
  dailyGold: number;
  perks: CardPerk[];
}

export const PRIVILEGE_CARDS: Record<PrivilegeCard['cardType'], PrivilegeCard> = {
  weekly: {
    cardType: 'weekly',
    productId: 'tavrio_card_weekly',
    inrPrice: 99,
    days: 7,
    superCoins: 800_000,
    dailyGold: 60_000,
    perks: [
      { name: 'Founder Chat Badge', category: 'badge', key: 'founder_badge' },
      { name: 'Gold Name Highlight', category: 'unlock', key: 'sovereign_gold_name' },
    ],
  },
  monthly: {
    cardType: 'monthly',
    productId: 'tavrio_card_monthly',
    inrPrice: 349,
    days: 30,
    superCoins: 3_000_000,
    dailyGold: 100_000,
    perks: [
      { name: 'Crown Badge', category: 'badge', key: 'badge_crown' },
      { name: 'Honors Chat Bubble', category: 'chat_bubble_skin', key: 'store_b2' },
      { name: 'Royal Aura Wave', category: 'mic_theme', key: 'gold-aura' },
    ],
  },
};
