/*
 * Shows a frame on the viewer's avatar, with a spinner over the picture while the frame's file
 * loads and a retry button below it after a failure. `useEffectFile` supplies the state, while the
 * avatar receives the frame's key and draws it by itself.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useAssetRef } from '@/lib/assets';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { StageProps } from './item';
import { styles as shared } from './styles';
import { useEffectFile } from './use-effect-file';

/** A frame around the viewer's own picture. */
export function FrameStage({ item, viewer }: StageProps) {
  const { t } = useTranslation('common');
  // Unlike `EffectStage`, this stage never calls `settle`: the state comes from the hook alone,
  // and nothing that the avatar does is reported to it.
  const { state, retry } = useEffectFile(useAssetRef(item.assetUrl));
  // A failure only turns `animated` off. The avatar stays mounted, so the viewer's picture doesn't
  // vanish.
  return (
    <View style={shared.column}>
      <View style={styles.box}>
        <Avatar
          uri={viewer.avatarUrl}
          label={viewer.displayName}
          size={110}
          frame={item.assetUrl}
          animated={state !== 'failed'}
          priority
        />
        {state === 'loading' && (
          <View style={styles.veil}>
            <ActivityIndicator size="small" color={colors.accent.gold} />
          </View>
        )}
      </View>
      {state === 'failed' && (
        <>
          <Text style={shared.failure}>{t('frameLoadFailed')}</Text>
          <Pressable onPress={retry} style={shared.chip}>
            <Icon name="refresh" size={13} color={hues.gold[500]} />
            <Text style={shared.chipText}>{t('retry')}</Text>
          </Pressable>
        </>
      )}
      <Text style={shared.name}>{viewer.displayName}</Text>
    </View>
  );
}

/**
 * The veil's 110 and its radius of 55 match the avatar's `size`, so it dims just the round
 * picture. Change them together.
 */
const styles = StyleSheet.create({
  // Larger than the picture, because the frame's ornaments extend beyond it.
  box: { width: 140, height: 140, marginVertical: 18, alignItems: 'center', justifyContent: 'center' },
  veil: {
    position: 'absolute',
    width: 110,
    height: 110,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 55,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
});
