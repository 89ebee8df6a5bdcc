/*
 * Plays the animation of a user's ride across the room, with a banner naming the user on top. The
 * player ends the effect through `onEnd` when it completes or fails, and a timer does so if it
 * reports neither. Without a file nothing is drawn, and the timer alone ends the effect.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Avatar } from '@/ui/identity/avatar';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { radii, typography, ZefaTokens } from '@/ui/theme';
import { type RideDetail, useEffectsPrefs } from '../effects.store';
import { DEFAULT_EFFECT_DURATION_MS, type EffectProps } from './effect-props';
import { useEndTimeout } from './use-end-timeout';

/**
 * For an anonymous user, the picture and the frame are withheld from the avatar, while `username`
 * is still shown as the name and passed as the label.
 */
function Banner({ ride }: { ride: RideDetail }) {
  const { t } = useTranslation('rooms');
  const { height, fs } = useScale();
  const { username, avatarUrl, avatarFrame, isAnonymous } = ride;
  // The distance from the bottom scales with the screen: a height of 800 puts the banner 176 above
  // the edge.
  return (
    <View style={[styles.place, { bottom: height * 0.22 }]}>
      <View style={styles.banner}>
        <Avatar
          size={32}
          animated={false}
          uri={isAnonymous ? undefined : (avatarUrl ?? undefined)}
          avatarFrame={isAnonymous ? undefined : avatarFrame}
          label={username}
          isAnonymous={isAnonymous}
        />
        <View style={styles.lines}>
          <Text style={[styles.name, { fontSize: fs(16) }]} numberOfLines={1}>
            {username}
          </Text>
          <Text style={[styles.line, { fontSize: fs(13) }]} numberOfLines={1}>
            {t('joinedRoom')}
          </Text>
        </View>
      </View>
    </View>
  );
}

/** A user enters the room on a ride. */
export function RideEffect({ item, uri, onEnd }: EffectProps) {
  // The setting for gift sounds covers rides too.
  const hasSounds = useEffectsPrefs((prefs) => prefs.giftSounds);
  // Leaves the player 1.5 seconds beyond the nominal length, so 4000 ms by default becomes 5500.
  useEndTimeout(onEnd, (item.durationMs ?? DEFAULT_EFFECT_DURATION_MS) + 1500);
  // Must stay below the hooks: React needs the same hooks on each render, and `uri` may differ
  // between renders.
  if (!uri) return null;
  // The asset's own format wins. Without one, the file name decides: '.svga' selects that format,
  // and other names count as 'vap'.
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none">
      <ZefaAnimation
        src={uri}
        asset={item.asset}
        format={item.asset?.format ?? (uri.endsWith('.svga') ? 'svga' : 'vap')}
        // If undefined, the sound follows the room's speaker.
        muted={hasSounds ? undefined : true}
        onComplete={onEnd}
        onError={onEnd}
        style={StyleSheet.absoluteFill}
      />
      {item.ride && <Banner ride={item.ride} />}
    </View>
  );
}

/**
 * `lines` may shrink within the banner's 85% limit, so a long name is cut off on its single line
 * instead of pushing the banner wider.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    maxWidth: '85%',
    paddingVertical: 8,
    paddingStart: 10,
    paddingEnd: 20,
    borderRadius: radii.pill,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGold,
    backgroundColor: 'rgba(32, 6, 71, 0.88)',
    boxShadow: '0px 6px 24px rgba(168, 85, 247, 0.45)',
  },
  lines: { flexShrink: 1 },
  name: { ...typography.h3, maxWidth: 200, color: ZefaTokens.colors.gold },
  line: { color: ZefaTokens.colors.textSecondary },
});
