// The two ways to start a battle from a room's games.
import { enterPk, startTeamPk, TEAM_PK_DURATIONS_MIN } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { askBattle } from './pk/ask-battle';

/** Starts a battle against another room, now or as soon as there is an opponent. */
export const enterRoomBattle = (roomId: string): Promise<void> =>
  askBattle(roomId, async () => {
    const { status, battle } = (await enterPk(roomId)) ?? {};
    return status === 'matched' && battle ? { status: 'battle', battle } : { status: 'queued' };
  }).catch((error) => showOutcome(error, 'Room Battle', "Couldn't enter Room Battle right now"));

const startTeamBattle = (roomId: string, minutes: number): Promise<void> =>
  askBattle(roomId, async () => ({
    status: 'battle',
    battle: (await startTeamPk(roomId, minutes))?.battle,
  })).catch((error) => showOutcome(error, 'PK Battle', "Couldn't start PK Battle right now"));

/** Starts a battle between the two halves of the room. Asks the host how long it should last. */
export const chooseTeamBattle = (roomId: string): void =>
  AppAlert.alert('PK Battle length', 'How long should this battle last?', [
    ...TEAM_PK_DURATIONS_MIN.map((minutes) => ({
      text: `${minutes} minutes`,
      onPress: () => void startTeamBattle(roomId, minutes),
    })),
    { text: 'Cancel', style: 'cancel' as const },
  ]);
