/*
 * Draws the icon of a perk on a small tinted plate. The perk's key selects the icon, except that
 * 'dailyGold' gets a coin picture instead. One accent colour, the first of `tint`, gives the
 * plate, its border, its glow and the gloss, while a locked perk gets a grey plate without gloss.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { hues } from '@/ui/theme';

/**
 * Several keys share an icon, such as kickImmunity and antiKick, so that either name of a perk
 * finds it.
 */
export const PRIVILEGE_ICON_MAP: Record<string, IconName> = {
  customTitle: 'card-text-outline',
  colorNickname: 'palette',
  nameColor: 'palette',
  customFrame: 'image-frame',
  animatedAvatar: 'face-man-shimmer',
  animatedDp: 'face-man-shimmer',
  customId: 'card-account-details-star',
  dailyGold: 'treasure-chest',
  followLimit: 'account-multiple-plus',
  bookmarks: 'bookmark-multiple',
  hideLastOnline: 'eye-off',
  hideCountry: 'earth-off',
  anonymous: 'incognito',
  customRoomTheme: 'wallpaper',
  roomTheme: 'wallpaper',
  animatedRoomTheme: 'movie-open-play',
  liveTheme: 'movie-open-play',
  muteImmunity: 'microphone-off',
  muteShield: 'microphone-off',
  chatBanProtection: 'message-lock',
  chatBanShield: 'message-lock',
  kickImmunity: 'shield-crown',
  antiKick: 'shield-crown',
  cosmetics: 'star-circle',
  founder_bubble: 'chat-processing',
  gold_name: 'crown',
};

/**
 * The check for an own property keeps inherited names such as 'toString' from being taken for
 * icons. Unknown keys get the star.
 */
const iconOf = (key: string): IconName =>
  Object.hasOwn(PRIVILEGE_ICON_MAP, key) ? PRIVILEGE_ICON_MAP[key]! : 'star-four-points';

interface PrivilegeIconProps {
  privilegeKey: string;
  /**
   * Sizes the icon only. The plate stays 44 by 44 unless `style` changes it.
   */
  size?: number;
  /** Overrides `tint`. */
  color?: string;
  tint?: readonly [string, string];
  isLocked?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const PrivilegeIcon = memo(function PrivilegeIcon({
  privilegeKey,
  size = 24,
  color,
  tint = ['#ffd86f', hues.amber[500]],
  isLocked = false,
  style,
}: PrivilegeIconProps) {
  const [accent] = tint;
  // The suffixes are alpha values in hex, so the accent must be a six-digit hex colour: '#ffd86f'
  // becomes '#ffd86f1A', about 10% opaque. An rgba() or three-digit accent would give an invalid
  // colour here and in the gloss.
  const light = isLocked
    ? styles.locked
    : { backgroundColor: `${accent}1A`, borderColor: `${accent}44`, boxShadow: `0px 0px 10px ${accent}22` };
  return (
    <View style={[styles.plate, light, style]}>
      {!isLocked && <View style={[styles.gloss, { backgroundColor: `${accent}22` }]} />}
      {privilegeKey === 'dailyGold' ? (
        <CurrencyIcon type="gold" tier={4} size={size} style={isLocked && styles.grey} />
      ) : (
        <Icon
          name={iconOf(privilegeKey)}
          size={size}
          color={color ?? (isLocked ? 'rgba(255, 255, 255, 0.4)' : accent)}
        />
      )}
    </View>
  );
});

/**
 * The gloss covers the upper half of the plate, and overflow: 'hidden' clips it to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  plate: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    borderWidth: 1,
  },
  gloss: { position: 'absolute', top: 0, start: 0, end: 0, height: '50%' },
  locked: { backgroundColor: 'rgba(255, 255, 255, 0.05)', borderColor: 'rgba(255, 255, 255, 0.1)' },
  grey: { opacity: 0.4 },
});
