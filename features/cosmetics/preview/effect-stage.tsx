/*
 * Plays a cosmetic's animation in a loop, under a spinner while it loads and under a retry button
 * if it fails. The item's key is first resolved to an asset, whose progress `useEffectFile`
 * tracks; the animation then reports its start or its error back through `settle`. Until it is
 * ready, a still picture fills the gap if the item has one.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { resolveAssetRef, useAssetRef } from '@/lib/assets';
import { resolveRideAnim } from '@/shared/ride-art';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { StageProps } from './item';
import { SIDE_MARGIN, styles as shared } from './styles';
import { useEffectFile } from './use-effect-file';

/** Previews rides, rings and all other animations. */
export function EffectStage({ item }: StageProps) {
  const { t } = useTranslation('common');
  // Rides have many keys, and the catalogue knows only few of them.
  const reference = (item.type === 'ride' && resolveRideAnim(item.assetUrl)) || (item.assetUrl ?? '');
  const asset = useAssetRef(reference);
  // `key` becomes the animation's React key, so a new value mounts the animation afresh instead of
  // updating the old one.
  const { state, key, settle, retry } = useEffectFile(asset);
  // Callers pass the picture's URL or its path on the CDN.
  const icon = item.iconUrl && (resolveAssetRef(item.iconUrl)?.url ?? item.iconUrl);
  // Later children lie above earlier ones: picture, animation, veil. After a failure the animation
  // is unmounted, but the picture stays visible through the veil, and the whole stage can be
  // tapped to retry.
  return (
    <View style={styles.stage}>
      {state !== 'ready' && !!icon && <Image source={icon} style={styles.icon} contentFit="contain" />}
      {state !== 'failed' && (
        <ZefaAnimation
          key={key}
          asset={asset}
          src={reference}
          autoPlay
          loop
          onStart={() => settle('ready')}
          onError={() => settle('failed')}
          style={StyleSheet.absoluteFill}
        />
      )}
      {state === 'loading' && (
        <View style={[styles.veil, styles.waiting]}>
          <ActivityIndicator size="large" color={colors.accent.gold} />
          <Text style={shared.note}>{t('loadingPreview')}</Text>
        </View>
      )}
      {state === 'failed' && (
        <Pressable onPress={retry} style={[styles.veil, styles.failed]}>
          <Text style={shared.failure}>{t('downloadFailed')}</Text>
          <View style={shared.chip}>
            <Text style={shared.chipText}>{t('tapToRetry')}</Text>
          </View>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The negative margins widen the stage by `SIDE_MARGIN` on both sides, beyond its parent's
 * content.
 */
const styles = StyleSheet.create({
  stage: {
    alignSelf: 'stretch',
    marginHorizontal: -SIDE_MARGIN,
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  icon: { position: 'absolute', width: 120, height: 100 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  waiting: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  failed: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
});
