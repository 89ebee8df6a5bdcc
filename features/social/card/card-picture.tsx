// The picture at the upper edge of the card: one user, or a couple and their bond.

import { StyleSheet, View } from 'react-native';
import type { CpBondStatus } from '@/shared/wire/social';
import { Avatar, type AvatarProps } from '@/ui/identity/avatar';
import { CpLink } from '@/ui/identity/cp-link';
import { CUSTOM_FRAME_DISPLAY_SCALE, getCustomFrameDef } from '@/ui/identity/custom-frames';
import { FRAME_OVERLAP } from '@/ui/identity/frame-geometry';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

/**
 * The size of a single picture without a custom frame.
 */
const SIZE = 88;
/**
 * Used for couples, where two pictures and the link share the row, and for custom frames, which
 * reach beyond the picture.
 */
const SMALL_SIZE = 76;

const MIN_SPACE_BELOW = 6;
/** This much space below the middle of the picture is always free. */
const FREE_BELOW = 36;

/** The space between the picture and the name. Frames with a plaque need more. */
export function spaceBelow(frame?: string | null): number {
  // Frames without a custom definition, and no frame at all, get the minimum.
  const custom = getCustomFrameDef(frame);
  if (!custom) return MIN_SPACE_BELOW;
  // The diameter of the frame's hole as drawn on screen. It starts from SMALL_SIZE because
  // CardPicture uses that size for every custom frame; change both together.
  const holeDiameter = SMALL_SIZE * FRAME_OVERLAP * CUSTOM_FRAME_DISPLAY_SCALE;
  // How far the frame reaches below the middle of the picture.
  const reach = ((custom.height - custom.holeCy) / custom.holeD) * holeDiameter;
  // A reach of 50 gives 50 - 36 = 14. A reach of 40 gives 4, which is raised to the minimum of 6.
  return Math.max(MIN_SPACE_BELOW, Math.ceil(reach - FREE_BELOW));
}

interface CardPictureProps {
  userId: string;
  name: string;
  avatar: AvatarProps;
  bond?: CpBondStatus;
  isAnonymous: boolean;
  onOpenProfile: (userId: string) => void;
}

export function CardPicture({ userId, name, avatar, bond, isAnonymous, onOpenProfile }: CardPictureProps) {
  // An anonymous user's bond is ignored even if it was passed in, because the partner would reveal
  // who they are.
  const partner = !isAnonymous && bond?.hasCp ? bond.partner : null;
  // Applies to both pictures of a couple, so they match even if only one has a custom frame.
  const size = partner || getCustomFrameDef(avatar.frame) ? SMALL_SIZE : SIZE;
  const level = bond?.cpLevel ?? 0;
  // Without onPress, Face leaves out the button, so an anonymous user's profile can't be opened
  // from here.
  const own = (
    <Face label={name} onPress={isAnonymous ? undefined : () => onOpenProfile(userId)}>
      <Avatar {...avatar} label={name} size={size} isAnonymous={isAnonymous} animated priority />
    </Face>
  );
  if (!partner) return <View style={styles.row}>{own}</View>;
  const partnerName = partner.displayName || partner.username || 'User';
  // The partner's picture opens the partner's profile, but only if their userId is known. A level
  // of 0 or a missing one hides the level pill, while the link itself stays.
  return (
    <View style={styles.row}>
      {own}
      <View style={styles.link}>
        <CpLink
          level={level}
          ringAssetId={bond?.linkRingAssetId}
          ringAnimationId={bond?.linkRingAnimationId}
          width={120}
          height={46}
        />
        {level > 0 && (
          <View style={styles.level}>
            <Text style={styles.levelText}>{`💖 Lv.${level}`}</Text>
          </View>
        )}
      </View>
      <Face
        label={partnerName}
        onPress={partner.userId ? () => onOpenProfile(partner.userId ?? '') : undefined}
      >
        <Avatar
          uri={partner.avatarUrl}
          label={partnerName}
          frame={partner.avatarFrame ?? null}
          size={size}
          animated
        />
      </Face>
    </View>
  );
}

/**
 * Wraps the picture in a button only if there is something to open. Otherwise screen readers would
 * announce a profile link that does nothing.
 */
const Face = ({
  label,
  onPress,
  children,
}: {
  label: string;
  onPress?: () => void;
  children: React.ReactNode;
}) =>
  onPress ? (
    <Pressable accessibilityLabel={`Open profile of ${label}`} onPress={onPress}>
      {children}
    </Pressable>
  ) : (
    children
  );

/**
 * The negative margin lets the link overlap both pictures by 10, and zIndex keeps it above them.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  link: { alignItems: 'center', marginHorizontal: -10, zIndex: 1 },
  level: {
    marginTop: -6,
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 99,
    backgroundColor: 'rgba(190, 24, 93, 0.85)',
  },
  levelText: { fontSize: 10, lineHeight: 15, fontWeight: '800', color: colors.text.bright },
});
