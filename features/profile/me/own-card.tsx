// The card at the top of the user's own tab: picture, name, badges, and the numbers of followers and
// visitors.

import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { GoldNameText, resolveGoldNameKey } from '@/features/cosmetics/gold-name';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { getProfileThemeImage, useProfileThemeAsset } from '@/features/cosmetics/profile-themes';
import { copyText } from '@/lib/platform/copy-text';
import { tapLightly } from '@/lib/platform/haptics';
import { shortId } from '@/lib/short-id';
import type { UserRecord } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { CustomIdBadge } from '@/ui/identity/identity-chips';
import { MerchantBadge } from '@/ui/identity/merchant-badge';
import { nameInColor } from '@/ui/identity/plain-color';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { isNewUser, NewLabel } from '../new-label';
import type { ProfileStyles } from './me-styles';
import type { Standing } from './standing';
import { NAMELESS } from './use-me';

const AVATAR_SIZE = 64;
/**
 * Only used to work out the extra touch area. The drawn size comes from `styles.chevron`, so the
 * two have to be kept in step.
 */
const CHEVRON_SIZE = 36;

interface OwnCardProps {
  userId: string;
  own?: UserRecord;
  standing: Standing;
  /**
   * `value` is undefined while the number isn't known, and a dash is then drawn. A count of 0 is
   * shown as 0, because the default applies only to `undefined`.
   */
  counts: { key: 'following' | 'followers' | 'friends' | 'visitors'; value?: number; onPress: () => void }[];
  onOpenProfile: () => void;
  styles: ProfileStyles;
}

/**
 * Draws the user's own record, and works before it has loaded: the name, the id and the cosmetics
 * each have a fallback. The frame and the theme fall back to what the inventory store says is
 * worn.
 */
export function OwnCard({ userId, own, standing, counts, onOpenProfile, styles }: OwnCardProps) {
  const { t } = useTranslation('profile');
  const wornFrame = useInventoryStore((s) => s.activeAvatarFrame);
  const wornTheme = useInventoryStore((s) => s.activeProfileTheme);
  const title = own?.customTitle ?? own?.identity?.customTitle;
  // `||` also skips empty strings: with an empty `displayName` and the username 'asha', the card
  // shows 'asha'. `NAMELESS` is left for a record that has neither, or no record at all.
  const name = own?.displayName || own?.username || NAMELESS;
  // This one value is shown, read aloud and copied, so what lands on the clipboard matches the
  // card. Without a display or custom id, that is the shortened id, not the full `userId`.
  const id = own?.displayId || own?.customId || shortId(userId);
  // Shared by the avatar and the chevron, which both lead to the profile.
  const open = () => {
    tapLightly();
    onOpenProfile();
  };
  // `Backdrop` comes first so that it lies under the rest of the card. Its theme is chosen with
  // `||`, so an empty string falls through to the worn theme, while the frame uses `??` and falls
  // back only on null or undefined. One mark at most follows the name: an official tier wins over
  // the merchant badge, and that wins over the label for new users. A coin seller with a tier is
  // therefore shown as official. In the row of counts, a divider precedes every entry but the
  // first, so four counts get three dividers.
  return (
    <View style={[styles.card, plain]}>
      <Backdrop theme={own?.profileTheme || own?.identity?.profileTheme || wornTheme} />
      <View style={styles.person}>
        <Pressable accessibilityLabel={t('viewProfile')} onPress={open}>
          <Avatar
            uri={own?.avatarUrl}
            label={name}
            userId={userId}
            frame={own?.avatarFrame ?? wornFrame}
            customFrame={own?.customFrame}
            avatarMode={own?.avatarMode}
            avatarAnimatedUrl={own?.avatarAnimatedUrl}
            avatarPosterUrl={own?.avatarPosterUrl}
            size={AVATAR_SIZE}
            animated
            priority
          />
        </Pressable>
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <GoldNameText
              name={name}
              goldNameKey={resolveGoldNameKey(own) ?? resolveGoldNameKey({ customTitle: title })}
              style={[styles.name, nameInColor(title?.nicknameColor)]}
            />
            {standing.tier ? (
              <Text numberOfLines={1} style={styles.official}>
                {t('official')}
              </Text>
            ) : standing.isCoinSeller ? (
              <MerchantBadge mode="chat" height={18} />
            ) : (
              isNewUser(own?.createdAt) && <NewLabel />
            )}
          </View>
          <Pressable
            accessibilityLabel={`ID: ${id}`}
            hitSlop={8}
            onPress={() => void copyText(id, `📋 User ID ${id} copied to clipboard!`, tapLightly)}
            style={styles.id}
          >
            {own?.isCustomId && own.customId ? (
              <CustomIdBadge id={id} size="small" />
            ) : (
              <Text numberOfLines={1} style={styles.idText}>{`ID: ${id}`}</Text>
            )}
            <Icon name="copy" size={13} color={colors.text.soft} />
          </Pressable>
        </View>
        <Pressable
          accessibilityLabel={t('viewProfile')}
          hitSlop={hitSlopFor(CHEVRON_SIZE)}
          onPress={open}
          style={styles.chevron}
        >
          <Icon name="chevron-forward" size={20} color={colors.accent.gold} />
        </Pressable>
      </View>
      <View style={styles.counts}>
        {counts.map(({ key, value = '—', onPress }, place) => (
          <View key={key} style={[styles.grow, { flexDirection: 'row' }]}>
            {place > 0 && <View style={styles.countDivider} />}
            <Pressable accessibilityLabel={`${t(key)}: ${value}`} onPress={onPress} style={styles.count}>
              <Text numberOfLines={1} style={styles.countNumber}>
                {value}
              </Text>
              <Text numberOfLines={1} adjustsFontSizeToFit style={styles.countLabel}>
                {t(key)}
              </Text>
            </Pressable>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Tries an animation first, then a still picture. Both lookups run before any return, because a
 * hook must be called on every render.
 */
function Backdrop({ theme }: { theme?: string | null }) {
  const animation = useProfileThemeAsset(theme);
  const picture = getProfileThemeImage(theme);
  if (animation)
    return <ZefaAnimation asset={animation} autoPlay loop pauseOffScreen style={StyleSheet.absoluteFill} />;
  // With no artwork for the theme, nothing is drawn and the card's own `plain` gradient stays
  // visible.
  if (!picture) return null;
  // The veil is drawn after the picture and so darkens it, from an opacity of 0.45 to 0.88. The
  // animation above gets no veil.
  return (
    <>
      <Image source={picture} contentFit="cover" transition={200} style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, veil]} />
    </>
  );
}

/**
 * Lies on the card itself, beneath any artwork.
 */
const plain = gradient(diagonal([hues.violet[700], '#3b1478', '#1c0b3c']));
const veil = gradient(down(['rgba(40, 14, 84, 0.45)', 'rgba(24, 8, 54, 0.88)']));
