import { AppAlert } from '@/lib/alert';
import type { People } from './people';

/** Empty for a table of another game, whose price is unknown here. */
type Stakes = Partial<Pick<People, 'isPractice' | 'isFree'>>;

function lossOf({ isPractice, isFree }: Stakes): string {
  if (isPractice) return 'You will lose this practice match.';
  if (isFree === undefined) return 'You will lose this match. A buy-in is not paid back.';
  return isFree ? 'You will lose this match.' : 'You will lose this match and your buy-in.';
}

/** `hide` is for games without a button that only hides the match. */
export const confirmForfeit = (stakes: Stakes, forfeit: () => Promise<void>, hide?: () => void): void =>
  AppAlert.alert('Forfeit match?', lossOf(stakes), [
    { text: 'Keep playing', style: 'cancel' },
    ...(hide ? [{ text: 'Back to the room', onPress: hide }] : []),
    { text: 'Forfeit', style: 'destructive', onPress: () => void forfeit() },
  ]);
