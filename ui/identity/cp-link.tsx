import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AssetImage } from '../media/asset-image';
import { ZefaAnimation } from '../media/zefa-animation';
import { Text } from '../text';

/** Couples below this level have no link. */
export const CP_LINK_MIN_LEVEL = 2;

const BEATING_HEARTS = 'cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4.pag';

interface CpLinkProps {
  level?: number | null;
  ringAssetId?: string | null;
  ringAnimationId?: string | null;
  width: number;
  height: number;
}

/** The link between the two pictures of a couple. It takes up its space even if there is nothing to show. */
export function CpLink({ level, ringAssetId, ringAnimationId, width, height }: CpLinkProps) {
  const box = { width, height };
  if ((level ?? 0) < CP_LINK_MIN_LEVEL) return <View style={box} />;
  if (ringAssetId || ringAnimationId) {
    return (
      <View style={[styles.centred, box]}>
        <CpRingArt iconId={ringAssetId} animationId={ringAnimationId} size={Math.round(height * 1.15)} />
      </View>
    );
  }
  return <ZefaAnimation assetId={BEATING_HEARTS} autoPlay loop pauseOffScreen style={box} />;
}

interface CpRingArtProps {
  iconId?: string | null;
  animationId?: string | null;
  size: number;
}

/** A couple's ring, animated if possible. */
export function CpRingArt({ iconId, animationId, size }: CpRingArtProps) {
  const [failedId, setFailedId] = useState<string | null>(null);
  const moves = !!animationId && animationId !== failedId;
  const box = { width: size, height: size };
  return (
    <View style={[styles.centred, box]}>
      {!!iconId && <AssetImage uri={iconId} animated={false} style={StyleSheet.absoluteFill} />}
      {moves && (
        <ZefaAnimation
          assetId={animationId}
          autoPlay
          loop
          pauseOffScreen
          onError={() => setFailedId(animationId)}
          style={[styles.animation, box, { top: size * 0.053 }]}
        />
      )}
      {!moves && !iconId && <Text style={{ fontSize: size * 0.5 }}>💍</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  animation: { position: 'absolute' },
});
