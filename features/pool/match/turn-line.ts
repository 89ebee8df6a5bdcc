import { othersTurn, type People } from '@/features/table-games/shot-match';

interface TurnLineInput {
  userId: string;
  people: People;
  isPlaying: boolean;
  /** The cue ball is still to be placed, or a pocket to be called. */
  mustPlace: boolean;
  mustCall: boolean;
}

export function turnLine({ userId, people, isPlaying, mustPlace, mustCall }: TurnLineInput): string {
  if (isPlaying) return '…';
  if (userId !== people.myUserId) return othersTurn(userId, people);
  if (mustPlace) return 'BALL IN HAND · TAP WHERE YOU WANT TO PLACE IT';
  return mustCall ? 'TAP A POCKET TO CALL IT, THEN PULL POWER' : 'YOUR TURN · AIM, THEN PULL THE POWER DOWN';
}
