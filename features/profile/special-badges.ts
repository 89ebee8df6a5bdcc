import type { ImageSourcePropType } from 'react-native';

/** The badges whose pictures ship with the application. */
export const SPECIAL_BADGE_IMAGES: Record<string, ImageSourcePropType | undefined> = {
  badge_soulmate_legend: require('@/assets/badges/special/badge_soulmate_legend.png'),
  badge_friends_cp: require('@/assets/badges/special/badge_friends_cp.png'),
  badge_level_5: require('@/assets/badges/special/badge_level_5.png'),
  badge_level_10: require('@/assets/badges/special/badge_level_10.png'),
  badge_level_20: require('@/assets/badges/special/badge_level_20.png'),
  badge_level_30: require('@/assets/badges/special/badge_level_30.png'),
  badge_level_40: require('@/assets/badges/special/badge_level_40.png'),
  badge_greedy_10m: require('@/assets/badges/special/badge_greedy_10m.png'),
  badge_greedy_100m: require('@/assets/badges/special/badge_greedy_100m.png'),
  badge_lucky_fruit_10m: require('@/assets/badges/special/badge_lucky_fruit_10m.png'),
  badge_single_win_1m: require('@/assets/badges/special/badge_single_win_1m.png'),
  badge_single_gift_1m: require('@/assets/badges/special/badge_single_gift_1m.png'),
};
