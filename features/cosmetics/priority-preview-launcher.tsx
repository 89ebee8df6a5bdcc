import { Image } from 'expo-image';
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { AssetRecord } from '@/shared/wire/asset';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, radii } from '@/ui/theme';
import { useEffectFile } from './preview/use-effect-file';

interface PriorityPreviewLauncherProps {
  asset: AssetRecord | null;
  /** Plays the file once it has been downloaded. */
  children: (fileUri: string) => ReactNode;
  fallbackPoster?: string;
  style?: StyleProp<ViewStyle>;
}

/** Downloads an animation with high priority, and shows its poster meanwhile. */
export const PriorityPreviewLauncher = memo(function PriorityPreviewLauncher({
  asset,
  children,
  fallbackPoster,
  style,
}: PriorityPreviewLauncherProps) {
  const { t } = useTranslation('common');
  const { state, uri, retry } = useEffectFile(asset);
  if (state === 'ready' && uri) return <View style={[styles.box, style]}>{children(uri)}</View>;
  // "ready" without a file: the asset is unknown or not an animation, which counts as a failure here.
  return (
    <View style={[styles.box, style]}>
      {!!fallbackPoster && (
        <Image source={fallbackPoster} style={StyleSheet.absoluteFill} contentFit="contain" />
      )}
      {state === 'loading' ? (
        <View style={[styles.veil, styles.waiting]}>
          <ActivityIndicator size="large" color={colors.accent.gold} />
          <Text style={styles.text}>{t('loadingPreview')}</Text>
        </View>
      ) : (
        <View style={[styles.veil, styles.failed]}>
          <Icon name="alert-circle" size={28} color={colors.status.danger} />
          <Text style={styles.text}>{t('previewFailed')}</Text>
          <Pressable onPress={retry} style={styles.retry}>
            <Icon name="refresh" size={14} color="#1a0b2e" />
            <Text style={styles.retryText}>{t('retry')}</Text>
          </Pressable>
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { overflow: 'hidden' },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 8,
  },
  waiting: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
  failed: { backgroundColor: 'rgba(0, 0, 0, 0.65)' },
  text: { color: colors.text.primary, fontSize: 13, textAlign: 'center' },
  retry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: radii.pill,
    backgroundColor: colors.accent.gold,
  },
  retryText: { color: '#1a0b2e', fontSize: 13, fontWeight: '700' },
});
