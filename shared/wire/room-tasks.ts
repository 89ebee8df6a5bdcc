// The daily tasks in rooms, and their rewards.

export interface DailyRoomTask {
  id: string;
  name: string;
  /** What is counted: "micMinutes", "chatMessages", "paidGifts" and others. */
  metric?: string;
  gold?: number;
  progress: number;
  target: number;
  completed: boolean;
  claimed: boolean;
}

/** The reward for completing all tasks of a day. */
export interface DerizedLampState {
  completedCount?: number;
  totalTasks?: number;
  canClaim?: boolean;
  isClaimed?: boolean;
}

export interface DailyRoomTasks {
  tasks?: DailyRoomTask[];
  derizedLamp?: DerizedLampState;
}

export interface LampOpened {
  goldAwarded?: number;
  /** Gold from the weekly chest, on the day that opened it. */
  chestGold?: number;
}
