/*
 * Draws the band at the top of a profile in layers: the theme, a dimming over it, the cartoon and
 * a fade at the lower edge. The theme is first settled from the prop, the user's inventory or a
 * query, then looked up as an animation and as a picture. The animation wins, and a plain gradient
 * takes their place if there is neither. The band ignores touches.
 */
import { useQuery } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { getProfileThemeImage, useProfileThemeAsset } from '@/features/cosmetics/profile-themes';
import { getUserById } from '@/features/users/api';
import { diagonal, down, gradient } from '@/ui/identity/gradient';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { useTopInset } from '@/ui/safe-insets';
import { Cartoon } from './avatar/cartoon';
import { configOf, stageQuery } from './avatar/stage';

/**
 * Without the top inset, which is added to it: an inset of 47 gives a band of 327.
 */
const HEIGHT = 280;
const CARTOON = 135;

interface ProfileAvatarBackgroundProps {
  userId: string;
  isSelf: boolean;
  /** Null if the profile has no theme. If undefined, the theme is loaded here. */
  profileTheme?: string | null;
}

/** The top of a profile: its theme and the owner's cartoon avatar. */
export const ProfileAvatarBackground = memo(function ProfileAvatarBackground({
  userId,
  isSelf,
  profileTheme,
}: ProfileAvatarBackgroundProps) {
  const top = useTopInset();
  // Read on every profile, but used only on the user's own.
  const worn = useInventoryStore((s) => s.activeProfileTheme);
  const { data: stage } = useQuery(stageQuery(userId));
  // Asks only if the caller left the theme undefined and the id is known. Null counts as an answer
  // and causes no request.
  const { data: person } = useQuery({
    queryKey: ['user-stage-theme', userId],
    queryFn: () => getUserById(userId),
    enabled: profileTheme === undefined && userId !== '',
  });
  // A theme from the caller comes first, then the one worn on the user's own profile, then the
  // fetched one.
  const theme = profileTheme ?? ((isSelf && worn) || person?.profileTheme);
  const animation = useProfileThemeAsset(theme);
  const picture = getProfileThemeImage(theme);
  return (
    <View style={[styles.band, { height: top + HEIGHT }]}>
      {animation ? (
        <ZefaAnimation
          asset={animation}
          src={animation.url}
          format="svga"
          autoPlay
          loop
          pauseOffScreen
          style={styles.fill}
        />
      ) : picture ? (
        <Image source={picture} contentFit="cover" style={styles.fill} />
      ) : (
        <View style={[styles.fill, plain]} />
      )}
      {(animation || picture) && <View style={[styles.fill, dimming]} />}
      <View style={[styles.cartoon, { top: top + 34 }]}>
        <Cartoon config={configOf(stage)} size={CARTOON} />
      </View>
      <View style={[styles.fade, melting]} />
    </View>
  );
});

/**
 * This and the two gradients below end in the same opaque colour, so the band's lower edge looks
 * alike with and without a theme.
 */
const plain = gradient(diagonal(['#240d3d', '#140722', '#0a0214']));
const dimming = gradient(down(['rgba(10, 2, 20, 0.2)', 'rgba(10, 2, 20, 0.55)', '#0a0214']));
const melting = gradient(down(['rgba(10, 2, 20, 0)', 'rgba(10, 2, 20, 0.75)', '#0a0214']));

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden', pointerEvents: 'none' },
  fill: { position: 'absolute', inset: 0 },
  cartoon: { position: 'absolute', end: 18 },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 100 },
});
