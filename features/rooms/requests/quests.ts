// Requests for a room's rewards. The application shows the bounty as "Weekly Target", the derized tasks as "Newbie
// Tasks", and the hunter as a treasure chest. The lamp collects a share of the gifts' value.

import { apiFetch, apiPath } from '@/lib/api/client';
import { claimOnce } from '@/lib/api/deeds';
import { listOf } from '@/lib/api/json';
import { del, post } from '@/lib/api/methods';
import type {
  GeniesBounty,
  HunterRecord,
  WireDerizedBoard,
  WireDerizedTask,
} from '@/shared/wire/room-activity';

export const getGeniesBounty = async (roomId: string) =>
  apiFetch<GeniesBounty>(apiPath`/rooms/${roomId}/genies-bounty`);

export const addGeniePartnerApi = async (roomId: string, userId: string) =>
  post(apiPath`/rooms/${roomId}/genies-bounty/partners`, { userId });

export const removeGeniePartnerApi = async (roomId: string, userId: string) =>
  del(apiPath`/rooms/${roomId}/genies-bounty/partners/${userId}`);

export const claimGeniesBountyApi = async (roomId: string) =>
  claimOnce<unknown>(apiPath`/rooms/${roomId}/genies-bounty/claim`);

export interface DerizedTask extends WireDerizedTask {
  id: string;
  description: string;
  target: number;
  progress: number;
  rewardGold: number;
  completed: boolean;
  claimed: boolean;
}

export interface DerizedBoard {
  roomId: string;
  tasks: DerizedTask[];
  allCompleted: boolean;
  isOwner: boolean;
}

/** Fills in the fields that older servers leave out. */
const withDefaults = (task: WireDerizedTask): DerizedTask => ({
  ...task,
  id: task.key || task.id || '',
  description: task.description || task.title || '',
  target: task.target ?? 1,
  rewardGold: task.rewardGold ?? 0,
  progress: task.progress ?? (task.completed ? 1 : 0),
  completed: Boolean(task.completed),
  claimed: Boolean(task.claimed),
});

export async function getDerizedTasks(roomId: string): Promise<DerizedBoard> {
  const answer = await apiFetch<WireDerizedTask[] | WireDerizedBoard | undefined>(
    apiPath`/rooms/${roomId}/derized-tasks`,
  );
  const board: WireDerizedBoard = Array.isArray(answer) ? { tasks: answer } : (answer ?? {});
  const tasks = listOf(board.tasks).map(withDefaults);
  return {
    ...board,
    roomId: board.roomId || roomId,
    tasks,
    allCompleted: board.allCompleted ?? (tasks.length > 0 && tasks.every((task) => task.completed)),
    isOwner: board.isOwner ?? true,
  };
}

interface DerizedClaim {
  success?: boolean;
  claimed?: boolean;
  grantedGold?: number;
  rewardGold?: number;
  task?: WireDerizedTask;
}

export async function claimDerizedTaskApi(roomId: string, taskId: string) {
  const answer = await claimOnce<DerizedClaim | undefined>(
    apiPath`/rooms/${roomId}/derized-tasks/${taskId}/claim`,
  );
  return {
    success: Boolean(answer?.success ?? answer?.claimed),
    grantedGold: answer?.grantedGold ?? answer?.rewardGold ?? 0,
    task: answer?.task,
  };
}

export const getRoomLamp = async (roomId: string) =>
  apiFetch<{ balance: number }>(apiPath`/rooms/${roomId}/lamp`);

export const redeemRoomLamp = async (roomId: string) =>
  claimOnce<{ redeemed: number }>(apiPath`/rooms/${roomId}/lamp/redeem`);

export const getRoomHunter = async (roomId: string) =>
  apiFetch<HunterRecord>(apiPath`/rooms/${roomId}/hunter`);
