import { StyleSheet, View } from 'react-native';
import { useAnimationSlot } from '@/lib/animation-slots';
import { useAppActive } from '@/lib/app-activity';
import { useAssetRef } from '@/lib/assets';
import type { AssetRecord } from '@/shared/wire/asset';
import { ZefaAnimation } from '../media/zefa-animation';
import { Text } from '../text';
import { hues } from '../theme';
import {
  type CustomFrameChoice,
  customFrameLayout,
  getCustomFrameDef,
  isCustomFrameReference,
  plaqueText,
} from './custom-frames';
import { SafeImage } from './safe-image';

/** Smaller letters would be unreadable. */
const SMALLEST_LETTERS = 7;

/** Frames share no animation slots, so they pass no key. */
const OWN_SLOT = undefined;

interface CustomFrameProps {
  customFrame?: CustomFrameChoice | null;
  avatarFrame?: string | null;
  frameId?: string;
  /** Size of the avatar inside. */
  size: number;
  animated?: boolean;
  /** Plays without an animation slot, because the avatar has decided already that the frame may move. */
  priority?: boolean;
  /** Engraved if the user has not chosen a text. */
  defaultName?: string | null;
}

/** A custom frame with its plaque, laid over the box of an avatar. */
export function CustomFrame({
  customFrame,
  avatarFrame,
  frameId,
  size,
  animated = true,
  priority = false,
  defaultName,
}: CustomFrameProps) {
  const reference = isCustomFrameReference(avatarFrame) ? avatarFrame : undefined;
  const def = getCustomFrameDef(frameId || customFrame?.frameId || reference || customFrame?.ring);
  const asset = useAssetRef(def?.assetId);
  const hasSlot = useAnimationSlot(OWN_SLOT, animated && !priority && !!def);
  const isAppActive = useAppActive();
  if (!def) return null;

  const { frame, plaque, fontSize } = customFrameLayout(def, size);
  const text = plaqueText(customFrame, defaultName);
  return (
    <View style={styles.layer}>
      <View style={[styles.frame, frame]}>
        <SafeImage
          source={asset?.posterUrl || def.posterUrl}
          fallback={null}
          style={StyleSheet.absoluteFill}
          contentFit="contain"
          cachePolicy="disk"
        />
        {asset && animated && (priority || hasSlot) && <Motion asset={asset} plays={isAppActive} />}
      </View>
      {fontSize >= SMALLEST_LETTERS && !!text && (
        <View style={[styles.plaque, plaque]}>
          <Text
            style={[styles.name, { fontSize, lineHeight: Math.max(fontSize, plaque.height) }]}
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.55}
            allowFontScaling={false}
          >
            {text}
          </Text>
        </View>
      )}
    </View>
  );
}

function Motion({ asset, plays }: { asset: AssetRecord; plays: boolean }) {
  if (asset.format === 'webp' || asset.format === 'png')
    return (
      <SafeImage
        source={asset.url}
        fallback={null}
        style={StyleSheet.absoluteFill}
        contentFit="contain"
        autoplay={plays}
      />
    );
  return (
    <ZefaAnimation
      asset={asset}
      autoPlay={plays}
      loop={plays}
      pauseOffScreen
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  frame: { position: 'absolute', zIndex: 10 },
  plaque: {
    position: 'absolute',
    zIndex: 20,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  name: {
    color: hues.white,
    fontWeight: '700',
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.85)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
