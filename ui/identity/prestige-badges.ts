// Badges that a few people have earned, and keep forever.

export const PRESTIGE_BADGES: Record<
  string,
  { key: string; title: string; border: string; textColor: string }
> = {
  founder_badge: { key: 'founder_badge', title: 'FOUNDER', border: '#fbbf24', textColor: '#fef08a' },
  heirloom_badge_loyal_crest: {
    key: 'heirloom_badge_loyal_crest',
    title: 'LOYAL',
    border: '#38bdf8',
    textColor: '#e0f2fe',
  },
  heirloom_badge_old_guard: {
    key: 'heirloom_badge_old_guard',
    title: 'OLD GUARD',
    border: '#f59e0b',
    textColor: '#ffedd5',
  },
};

export interface BadgeTheme {
  key: string;
  title: string;
  testID: string;
  fillGradId: string;
  /** Colours from top to bottom. */
  fillStops: readonly [string, string, string];
  borderGradId: string;
  /** The metallic colours of border, emblem and title. */
  borderStops: readonly [string, string, string, string];
  innerBevelColor: string;
  textShadowColor: string;
  hasShine: boolean;
  /**
   * The last of `borderStops` is as dark as the plate. So the title's gradient runs downwards: otherwise, it would make
   * the last letters unreadable.
   */
  isDarkMetal?: boolean;
}

/** Gold on deep purple, platinum on navy, bronze on wine red. */
export const BADGE_THEMES: Record<string, BadgeTheme> = {
  founder_badge: {
    key: 'founder_badge',
    title: 'FOUNDER',
    testID: 'prestige-badge-founder',
    fillGradId: 'founderChipBg',
    fillStops: ['#3B0764', '#240444', '#120224'],
    borderGradId: 'founderChipGold',
    borderStops: ['#FFFBEB', '#FDE047', '#F59E0B', '#B45309'],
    innerBevelColor: 'rgba(254, 240, 138, 0.45)',
    textShadowColor: '#0F021C',
    hasShine: true,
  },
  heirloom_badge_loyal_crest: {
    key: 'heirloom_badge_loyal_crest',
    title: 'LOYAL',
    testID: 'prestige-badge-loyal',
    fillGradId: 'loyalChipBg',
    fillStops: ['#1E3A8A', '#0F172A', '#020617'],
    borderGradId: 'loyalChipPlat',
    borderStops: ['#FFFFFF', '#BAE6FD', '#38BDF8', '#0284C7'],
    innerBevelColor: 'rgba(224, 242, 254, 0.35)',
    textShadowColor: '#020617',
    hasShine: false,
  },
  heirloom_badge_old_guard: {
    key: 'heirloom_badge_old_guard',
    title: 'OLD GUARD',
    testID: 'prestige-badge-old-guard',
    fillGradId: 'oldGuardChipBg',
    fillStops: ['#881337', '#4C0519', '#1E0209'],
    borderGradId: 'oldGuardChipBronze',
    borderStops: ['#FEF08A', '#F59E0B', '#B45309', '#78350F'],
    innerBevelColor: 'rgba(253, 224, 71, 0.35)',
    textShadowColor: '#1E0209',
    hasShine: false,
    isDarkMetal: true,
  },
};
