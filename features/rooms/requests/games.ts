// Requests for PK battles, the bottle game, lucky pockets and rockets.

import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce, doOnce } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { getRecord, post, postAnew, postOnce } from '@/lib/api/methods';
import type { PkBattle, PkState, RocketStatus, SuperRocketStatus } from '@/shared/wire/room-activity';

export const getRoomPk = async (roomId: string) => apiFetch<PkState>(apiPath`/rooms/${roomId}/pk`);

/** The status is "matched" if an opponent was found at once. Otherwise the room waits in the queue. */
export const enterPk = async (roomId: string) =>
  postAnew<{ status: string; battle?: PkBattle } | undefined>(apiPath`/rooms/${roomId}/pk/enter`);

/** Starts the battle that `enterPk` or `startTeamPk` has prepared. */
export const startPk = async (roomId: string) =>
  postAnew<{ battle?: PkBattle } | undefined>(apiPath`/rooms/${roomId}/pk/start`);

export const cancelPk = async (roomId: string) => postAnew(apiPath`/rooms/${roomId}/pk/cancel`);

export const leavePkQueue = async (roomId: string) => postAnew(apiPath`/rooms/${roomId}/pk/leave`);

/** Prepares a battle between the two halves of the room. */
export const startTeamPk = async (roomId: string, durationMinutes: number) =>
  postAnew<{ battle?: PkBattle } | undefined>(apiPath`/rooms/${roomId}/pk/team/start`, { durationMinutes });

export const getBottleStateApi = async (roomId: string) =>
  apiFetch<unknown>(apiPath`/rooms/${roomId}/bottle`);

export const toggleBottleModeApi = async (roomId: string, enabled?: boolean) =>
  postAnew(apiPath`/rooms/${roomId}/bottle/toggle`, { enabled });

export const spinBottleApi = async (roomId: string) => postAnew(apiPath`/rooms/${roomId}/bottle/spin`);

export const chooseBottlePromptApi = async (roomId: string, choice: 'truth' | 'dare') =>
  postAnew(apiPath`/rooms/${roomId}/bottle/choose`, { choice });

/** Reports that the chosen player has answered on the microphone. */
export const doneBottleOnMicApi = async (roomId: string) => postAnew(apiPath`/rooms/${roomId}/bottle/done`);

export const clapBottleApi = async (roomId: string, deviceId?: string) =>
  postAnew<{ clapsCount: number }>(apiPath`/rooms/${roomId}/bottle/clap`, { deviceId });

export interface NewLuckyPocket {
  totalCoins: number;
  totalPackets: number;
  greeting: string;
}

export const createLuckyPocket = async (roomId: string, body: NewLuckyPocket, key: string) =>
  postOnce<unknown>(key, apiPath`/rooms/${roomId}/lucky-pocket`, body);

export const grabLuckyPocket = async (roomId: string, pocketId: string, key: string) =>
  postOnce<{ amount: number }>(key, apiPath`/rooms/${roomId}/lucky-pocket/${pocketId}/grab`);

const GIFTER = { userId: '', userName: '' };

export const getRoomRocketStatus = async (roomId: string) =>
  getRecord<RocketStatus>(apiPath`/rooms/${roomId}/rocket`, {
    like: { tiers: [{ perks: {} }], topContributors: [GIFTER], roomContributors: [GIFTER] },
  });

export const resetRoomRocket = async (roomId: string) => post(apiPath`/rooms/${roomId}/rocket/reset`);

export const resetAllRockets = () => post('/rooms/rocket/reset-all');

export const getSuperRocketStatus = () =>
  getRecord<SuperRocketStatus>('/rooms/super-rocket', {
    like: { completedMilestones: [], userClaimedMilestones: [] },
  });

interface DropStarted {
  success: boolean;
  totalRains?: number;
}

/**
 * Starts the user's reward for a milestone of the super rocket: bags of gold rain over the screen, and the user taps
 * them. Each milestone has one rain a day. So after a lost response, a claimed milestone means that the rain has
 * started. `onFound` is called if this becomes known only after an error was reported. `isWanted` tells whether the rain
 * can still be shown. Otherwise, a repeated request would use it up unseen.
 */
export const startSuperRocketDropApi = (
  milestone: number,
  isWanted: () => boolean,
  onFound?: (drop: DropStarted) => void,
) =>
  doOnce<DropStarted>({
    name: `super rocket drop ${milestone}`,
    mayRepeat: 'idempotent',
    isWanted,
    send: (key) => postOnce(key, '/rooms/super-rocket/start-drop', { milestone }),
    findResult: async () => {
      const { userClaimedMilestones } = await getSuperRocketStatus();
      return listOf(userClaimedMilestones).includes(milestone) ? { success: true } : undefined;
    },
    noticeTitle: 'Super Rocket',
    onFound,
  });

export const claimSuperRocketBagApi = async (
  roomId: string | null | undefined,
  milestone: number,
  bagIndex: number,
  rainIndex = 1,
) =>
  claimOnce<{ success: boolean; coinsWon?: number; goldAwarded?: number }>(
    roomId ? apiPath`/rooms/${roomId}/super-rocket/claim` : '/rooms/super-rocket/claim',
    { milestone, bagIndex, bagId: bagIndex, rainIndex },
  );
