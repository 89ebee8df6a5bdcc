// What two people can ask of each other, and how a couple ends.

import { breakCpWithPayment, CP_BREAK_FEE_GOLD, requestCpBind, requestCpBreak } from '@/features/social/api';
import { COUPLE_KEYS } from '@/features/social/relations';
import { showAppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { refreshAll } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';

export async function askToBeCouple(userId: string): Promise<void> {
  try {
    await requestCpBind(userId);
    showAppAlert(
      'CP Request Sent! 💖',
      "We've sent a special romantic CP request to their DM. Once they accept, your profiles will be linked and you'll both receive CP Frames!",
    );
    void refreshAll([['intimacy-friends'], ['intimacy-with', userId]]);
  } catch (error) {
    showOutcome(error, 'CP Request Failed', 'Could not send CP request.');
  }
}

async function askToPart(partner: string): Promise<void> {
  try {
    await requestCpBreak();
    showAppAlert(
      'Request sent',
      `${partner} will see your request in their inbox. Your CP ends if they accept.`,
    );
  } catch (error) {
    showOutcome(error, "Couldn't send request", 'Please try again.');
  }
}

async function partAtOnce(): Promise<void> {
  try {
    await breakCpWithPayment();
    void refreshAll([...COUPLE_KEYS, ['wallet']]);
    showAppAlert('CP Ended', 'Your CP partnership has ended.');
  } catch (error) {
    showOutcome(error, "Couldn't end CP", 'Please try again.');
  }
}

export function offerToPart(partner: string): void {
  const fee = formatNumber(CP_BREAK_FEE_GOLD);
  showAppAlert(
    'End CP Partnership?',
    [
      `How would you like to end your CP with ${partner}?`,
      '',
      `• Pay ${fee} Gold Coins: it ends right away.`,
      `• Ask ${partner}: they get a request in their inbox and the CP ends only if they accept.`,
    ].join('\n'),
    [
      { text: 'Cancel', style: 'cancel' },
      { text: `Ask ${partner}`, onPress: () => void askToPart(partner) },
      { text: `Pay ${fee} Gold`, style: 'destructive', onPress: () => void partAtOnce() },
    ],
  );
}
