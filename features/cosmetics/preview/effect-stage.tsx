import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { resolveAssetRef, useAssetRef } from '@/lib/assets';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { StageProps } from './item';
import { styles as shared } from './styles';
import { useEffectFile } from './use-effect-file';

/** Rides, rings and whatever else is an animation. */
export function EffectStage({ item }: StageProps) {
  const { t } = useTranslation('common');
  const reference = item.assetUrl ?? '';
  const asset = useAssetRef(reference);
  const { state, key, settle, retry } = useEffectFile(asset);
  // Openers name the picture by its address or by its path on the CDN.
  const isTall = !!asset && asset.height > asset.width * 1.2;
  const icon = item.iconUrl && (resolveAssetRef(item.iconUrl)?.url ?? item.iconUrl);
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
          // Most are made for a whole screen: their middle shows, as wide as it is.
          style={isTall ? [styles.tall, { aspectRatio: asset.width / asset.height }] : styles.whole}
        />
      )}
      {state === 'loading' && (
        <View style={[styles.veil, styles.waiting]}>
          <ActivityIndicator size="large" color={colors.accent.gold} />
          <Text style={shared.note}>{t('loadingPreview')}</Text>
        </View>
      )}
      {state === 'failed' && (
        <Pressable accessibilityRole="button" onPress={retry} style={[styles.veil, styles.failed]}>
          <Text style={shared.failure}>{t('downloadFailed')}</Text>
          <View style={shared.chip}>
            <Text style={shared.chipText}>{t('tapToRetry')}</Text>
          </View>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: {
    width: '100%',
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
  },
  icon: { position: 'absolute', width: 120, height: 100 },
  tall: { width: 250 },
  whole: { ...StyleSheet.absoluteFill },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  waiting: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  failed: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
});
