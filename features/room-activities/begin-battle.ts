// The two ways into a battle, from the games of a room.
import { enterPk, startTeamPk, TEAM_PK_DURATIONS_MIN } from '@/features/rooms/api';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { askBattle } from './pk/ask-battle';

/** Against another room: at once, or when one comes. */
export const enterRoomBattle = (roomId: string): Promise<void> =>
  askBattle(roomId, async () => {
    const { status, battle } = await enterPk(roomId);
    return status === 'matched' && battle ? { status: 'battle', battle } : { status: 'queued' };
  }).catch((error) => showOutcome(error, 'Room Battle', "Couldn't enter Room Battle right now"));

const startTeamBattle = (roomId: string, minutes: number): Promise<void> =>
  askBattle(roomId, async () => ({
    status: 'battle',
    battle: (await startTeamPk(roomId, minutes)).battle,
  })).catch((error) => showOutcome(error, 'PK Battle', "Couldn't start PK Battle right now"));

/** Between the two halves of the room, for as long as its host likes. */
export const chooseTeamBattle = (roomId: string): void =>
  AppAlert.alert('PK Battle length', 'How long should this battle last?', [
    ...TEAM_PK_DURATIONS_MIN.map((minutes) => ({
      text: `${minutes} minutes`,
      onPress: () => void startTeamBattle(roomId, minutes),
    })),
    { text: 'Cancel', style: 'cancel' as const },
  ]);
