import { AppAlert } from '@/lib/alert';

export const confirmForfeit = (isPractice: boolean, forfeit: () => Promise<void>): void =>
  AppAlert.alert(
    'Forfeit match?',
    isPractice ? 'You will lose this practice match.' : 'You will lose this match and your buy-in.',
    [
      { text: 'Keep playing', style: 'cancel' },
      { text: 'Forfeit', style: 'destructive', onPress: () => void forfeit() },
    ],
  );
