// Connects the active room to the services of other features.
import { newEffectId, useEffectsStore } from '@/features/effects/effects.store';
import { leaveRoom, leaveSeat, resyncRoom } from '@/features/rooms/api';
import { useHunterStore } from '@/features/rooms/hunter';
import { resetRoomModals } from '@/features/rooms/room-modals.store';
import {
  enqueueMissingUser,
  flushMissingUserQueue,
  resetRoomNegativeCache,
  useIdentityCacheStore,
} from '@/features/users/identity-cache.store';
import { resolveAssetRef } from '@/lib/assets/manifest';
import { provideRoomServices } from '@/lib/room-services';
import type { AssetRecord } from '@/shared/wire/asset';

interface RocketLaunch {
  tier?: number;
  tierName?: string;
  effectSeq?: number | string;
  durationMs?: number;
  iconAsset?: AssetRecord;
  launchAsset?: AssetRecord;
}

const LEVEL_FIELDS: Record<string, 'blueLevel' | 'pinkLevel'> = { blue: 'blueLevel', pink: 'pinkLevel' };
const CROWN_LIGHT = 'effects/screen/effect_golden_light_burst.mp4';
const CROWN_MS = 3500;

const seqOf = (seq: unknown) => (typeof seq === 'number' ? seq : null);

function launchAsset({ tier = 1, launchAsset }: RocketLaunch): AssetRecord | null {
  const key = `rocket/animations/rocket_level${tier}_launch`;
  return resolveAssetRef(key) ?? resolveAssetRef(`${key}.mp4`) ?? launchAsset ?? null;
}

provideRoomServices({
  resyncRoom,
  leaveSeat,
  leaveRoom,
  resetRoomModals,

  replaceUser: (user) => useIdentityCacheStore.getState().replaceUser(user),
  setUserLevel(userId, track, level) {
    const { usersById, replaceUser } = useIdentityCacheStore.getState();
    const field = LEVEL_FIELDS[track];
    if (usersById[userId] && field) replaceUser({ userId, identity: { [field]: level } });
  },
  enqueueMissingUser,
  flushMissingUserQueue,
  resetRoomNegativeCache,

  setHunterState: (record) => useHunterStore.getState().setHunterState(record),
  setHunterOpenedEvent: (event) => useHunterStore.getState().setHunterOpenedEvent(event),
  clearHunter: () => useHunterStore.getState().clear(),

  playRocketLaunch(payload, onDone) {
    const launch = payload as RocketLaunch;
    useEffectsStore.getState().enqueue({
      id: newEffectId('rocket'),
      kind: 'rocket',
      seq: seqOf(launch.effectSeq),
      asset: launchAsset(launch),
      durationMs: launch.durationMs ?? null,
      rocket: { tier: launch.tier ?? 1, tierName: launch.tierName ?? '', icon: launch.iconAsset ?? null },
      onDone,
    });
  },
  playCrown: (crown) =>
    useEffectsStore.getState().enqueue({
      id: newEffectId('crown'),
      kind: 'crown',
      seq: null,
      asset: resolveAssetRef(CROWN_LIGHT),
      durationMs: CROWN_MS,
      crown,
    }),
  clearEffects: () => useEffectsStore.getState().clear(),
});
