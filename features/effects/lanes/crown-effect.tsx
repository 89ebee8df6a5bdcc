/*
 * Draws the crown announcement over the room: a veiled animation if there is a file, otherwise
 * just the veil, with the winner's name on top in both cases. The end is reported through `onEnd`,
 * by the player when it completes or fails, or by a timer that starts with the component. Without
 * a file, that timer is the only thing that ends the effect.
 */
import { StyleSheet, View } from 'react-native';
import { useRoomStore } from '@/store/room.store';
import { VapView } from '@/ui/media/vap-view';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, radii, shadows } from '@/ui/theme';
import { useEffectsPrefs } from '../effects.store';
import { DEFAULT_EFFECT_DURATION_MS, type EffectProps } from './effect-props';
import { useEndTimeout } from './use-end-timeout';

/** Announces the room's new top gifter. */
export function CrownEffect({ item, uri, onEnd }: EffectProps) {
  const { fs } = useScale();
  // Crowns have no sound setting of their own and follow the one for gifts. The speaker and this
  // setting can each mute the animation.
  const hasSounds = useEffectsPrefs((prefs) => prefs.giftSounds);
  const isSpeakerMuted = useRoomStore((room) => room.isSpeakerMuted);
  // The extra second lets the player report its own end first. With no duration given, the limit
  // is 4000 + 1000 = 5000 ms.
  useEndTimeout(onEnd, (item.durationMs ?? DEFAULT_EFFECT_DURATION_MS) + 1000);
  // `||` rather than `??`, so that an empty display name also falls through to the username.
  const name = item.crown?.displayName || item.crown?.username || 'Gifter';
  // Covers the whole room, so it must let touches pass to the controls below.
  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="none">
      {uri ? (
        <VapView
          src={uri}
          opaque={item.asset?.format === 'video'}
          muted={isSpeakerMuted || !hasSounds}
          onComplete={onEnd}
          onError={onEnd}
          style={[StyleSheet.absoluteFill, styles.veil]}
        />
      ) : (
        <View style={[StyleSheet.absoluteFill, styles.veil]} />
      )}
      <View style={[StyleSheet.absoluteFill, styles.words]}>
        <View style={styles.pill}>
          <Text style={{ fontSize: fs(34) }}>👑</Text>
          <Text style={[styles.title, { fontSize: fs(26) }]}>TOP GIFTER</Text>
        </View>
        <Text style={[styles.caption, { fontSize: fs(19) }]} numberOfLines={2}>
          {name} is now Top Gifter!
        </Text>
      </View>
    </View>
  );
}

/**
 * `veil` is applied to the player as well as to the plain view that replaces it, so the room is
 * dimmed either way.
 */
const styles = StyleSheet.create({
  // Dims the room behind the crown.
  veil: { backgroundColor: 'rgba(26, 11, 46, 0.45)' },
  words: { alignItems: 'center', justifyContent: 'center', gap: 16, paddingHorizontal: 24 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 8,
    paddingHorizontal: 24,
    borderRadius: radii.pill,
    borderWidth: 2,
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(26, 11, 46, 0.8)',
    ...shadows.glowGold,
  },
  title: { color: colors.accent.gold, fontFamily: fonts.displayExtraBold, letterSpacing: 1 },
  caption: {
    color: colors.text.primary,
    fontWeight: '700',
    textAlign: 'center',
    paddingVertical: 4,
    paddingHorizontal: 16,
    borderRadius: radii.pill,
    backgroundColor: 'rgba(26, 11, 46, 0.6)',
  },
});
