import { othersTurn, type People } from '@/features/table-games/shot-match';

interface TurnLineInput {
  userId: string;
  people: People;
  /** The balls are rolling, or the match has just been decided. */
  isPlaying: boolean;
  /** The user still has to place the cue ball, or to call a pocket. */
  mustPlace: boolean;
  mustCall: boolean;
}

export function turnLine({ userId, people, isPlaying, mustPlace, mustCall }: TurnLineInput): string {
  if (isPlaying) return '…';
  if (userId !== people.myUserId) return othersTurn(userId, people);
  if (mustPlace) return 'BALL IN HAND · TAP WHERE YOU WANT TO PLACE IT';
  return mustCall ? 'TAP A POCKET TO CALL IT, THEN PULL POWER' : 'YOUR TURN · AIM, THEN PULL THE POWER DOWN';
}
