import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GiftAnimationOverlay } from '@/features/gifts/gift-animation-overlay';
import { isRunning } from '@/features/room-watch/is-running';
import { useAppActive } from '@/lib/app-activity';
import { onMemoryWarning } from '@/lib/platform/memory-warning';
import { useStageHasFailed, WarmStage } from '@/modules/effect-stage/stage-player';
import { useRoomStore } from '@/store/room.store';
import { COURT_ENTRANCE_MS, CourtEntranceHonorAura } from './court-entrance-honor-aura';
import { type EffectItem, isCourtEntrance, useEffectsStore } from './effects.store';
import { CrownEffect } from './lanes/crown-effect';
import { RideEffect } from './lanes/ride-effect';
import { RocketEffect } from './lanes/rocket-effect';
import { useLaneMedia } from './lanes/use-lane-media';

/** How long new effects wait when the result of a rocket appears, in milliseconds. */
export const ROCKET_LEADERBOARD_QUEUE_HOLD_MS = 2500;

interface LaneProps {
  item: EffectItem;
  bottomInset: number;
}

const finish = (id: string) => useEffectsStore.getState().finish(id);

function Gift({ item, uri, bottomInset }: LaneProps & { uri: string | null }) {
  // The stage is the web view that plays animations. Videos of custom-made gifts play without it.
  const hasNoStage = useStageHasFailed();
  if (!item.gift) return null;
  const gift = {
    ...item.gift,
    // The asset knows its format better than the announcement.
    animationFormat: item.asset?.format ?? item.gift.animationFormat,
    videoUri: hasNoStage && item.gift.category !== 'customization' ? null : uri,
    durationMs: item.durationMs,
  };
  return (
    <GiftAnimationOverlay gift={gift} onAnimationEnd={() => finish(item.id)} bottomInset={bottomInset} />
  );
}

/** The file of an effect. Ends the effect if it has no file and nothing can be drawn instead. */
function useMediaOrEnd(item: EffectItem): string | null | undefined {
  const uri = useLaneMedia(item);
  const isEmpty = item.kind === 'gift' ? !item.gift : item.kind === 'ride' && !isCourtEntrance(item);
  const hasNothingToShow = uri === null && isEmpty;
  useEffect(() => {
    if (hasNothingToShow) finish(item.id);
  }, [hasNothingToShow, item.id]);
  return uri;
}

function FullScreenLane({ item, bottomInset }: LaneProps) {
  const uri = useMediaOrEnd(item);
  const onEnd = () => finish(item.id);

  if (isCourtEntrance(item)) {
    const durationMs = item.durationMs ?? COURT_ENTRANCE_MS;
    return <CourtEntranceHonorAura user={item.ride} durationMs={durationMs} onEnd={onEnd} />;
  }
  if (uri === undefined) return null;
  const effect = { item, uri, onEnd };
  switch (item.kind) {
    case 'gift':
      return <Gift item={item} uri={uri} bottomInset={bottomInset} />;
    case 'rocket':
      return <RocketEffect {...effect} />;
    case 'crown':
      return <CrownEffect {...effect} />;
    case 'ride':
      return uri ? <RideEffect {...effect} /> : null;
  }
}

function SmallLane({ item, bottomInset }: LaneProps) {
  const uri = useMediaOrEnd(item);
  return uri === undefined ? null : <Gift item={item} uri={uri} bottomInset={bottomInset} />;
}

/** True for a moment after the result of a rocket appears, so that no effect covers it at once. */
function useLeaderboardHold(): boolean {
  const result = useRoomStore((room) => room.activeLeaderboardResult);
  const [released, setReleased] = useState<unknown>(null);
  useEffect(() => {
    if (!result) return;
    const timer = setTimeout(() => setReleased(result), ROCKET_LEADERBOARD_QUEUE_HOLD_MS);
    return () => clearTimeout(timer);
  }, [result]);
  return Boolean(result) && result !== released;
}

/** Starts waiting effects when a lane is free and the user can see them. */
function useNextEffects(large: EffectItem | null, small: EffectItem | null): void {
  const isHeld = useLeaderboardHold();
  const isAppActive = useAppActive();
  const waiting = useEffectsStore((effects) => effects.queue.length);
  useEffect(() => {
    if (!(large && small) && waiting > 0 && !isHeld && isAppActive) useEffectsStore.getState().startNext();
  }, [large, small, waiting, isHeld, isAppActive]);
}

/** Frees memory when it runs low, and clears the effects when the user leaves the room. */
function useTidying(): void {
  useEffect(() => {
    const endListening = onMemoryWarning(() => {
      useEffectsStore.getState().trimMemory();
      Image.clearMemoryCache().catch(() => {});
    });
    return () => {
      endListening();
      // A minimised room keeps its effects.
      if (!useRoomStore.getState().activeRoomId) useEffectsStore.getState().clear();
    };
  }, []);
}

interface EffectsLayerProps {
  /** Space that a customised gift leaves free at the bottom for the room's toolbar. */
  bottomInset?: number;
}

/** Plays all effects over a room. Touches go through to the controls below. */
export function EffectsLayer({ bottomInset = 0 }: EffectsLayerProps) {
  const large = useEffectsStore((effects) => effects.currentFullScreen);
  const small = useEffectsStore((effects) => effects.currentSmall);
  const isWatching = useRoomStore(({ watchState }) => isRunning(watchState));
  useTidying();
  useNextEffects(large, small);
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]} pointerEvents="none">
      {/* Of two web views, Android lets only one play long sounds. The effects would stop the video that the room watches. */}
      <WarmStage isMuted={isWatching}>
        {large && <FullScreenLane key={large.id} item={large} bottomInset={bottomInset} />}
        {small && <SmallLane key={small.id} item={small} bottomInset={bottomInset} />}
      </WarmStage>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 900 },
});
