// Requests to become a couple, and the ways to end one.

import { breakCpWithPayment, CP_BREAK_FEE_GOLD, requestCpBind, requestCpBreak } from '@/features/social/api';
import { COUPLE_KEYS } from '@/features/social/relations';
import { AppAlert } from '@/lib/alert';
import { perform } from '@/lib/api/perform';
import { formatNumber } from '@/lib/formatters';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';

/**
 * A request forms no couple yet, since the other person still has to accept. So the keys cover
 * just the list of intimate friends and the intimacy with this one user.
 */
export const askToBeCouple = (userId: string) =>
  perform(() => requestCpBind(userId), {
    changes: [APP_QUERY_KEYS.bonds.intimateFriends, APP_QUERY_KEYS.bonds.intimacy(userId)],
    failure: ['CP Request Failed', 'Could not send CP request.'],
    onDone: () =>
      AppAlert.alert(
        'CP Request Sent! 💖',
        "We've sent a special romantic CP request to their DM. Once they accept, your profiles will be linked and you'll both receive CP Frames!",
      ),
  });

const tellEnd = () => AppAlert.alert('CP Ended', 'Your CP partnership has ended.');

const askToPart = (partner: string) =>
  perform(requestCpBreak, {
    changes: COUPLE_KEYS,
    failure: ["Couldn't send request", 'Please try again.'],
    // A request alone changes nothing on the screen.
    isShownByOnDone: true,
    onDone: (answer) => {
      // The answer can report that the couple has already ended, with no need for the partner to
      // accept. If the answer is missing or hasEnded is false, the text about a sent request is
      // shown instead.
      if (answer?.hasEnded) {
        tellEnd();
        // Not awaited, because the alert above doesn't depend on the fresh data.
        void refreshAll(COUPLE_KEYS);
      } else
        AppAlert.alert(
          'Request sent',
          `${partner} will see your request in their inbox. Your CP ends if they accept.`,
        );
    },
  });

/**
 * Paying needs no consent from the partner. The wallet key is added because the fee changes the
 * balance.
 */
const partAtOnce = () =>
  perform(breakCpWithPayment, {
    changes: [...COUPLE_KEYS, APP_QUERY_KEYS.user.wallet],
    failure: ["Couldn't end CP", 'Please try again.'],
    onDone: tellEnd,
  });

/**
 * Sends nothing by itself: a request starts only when one of the last two buttons is pressed. The
 * partner argument is a name for the texts, not an id.
 */
export function offerToPart(partner: string): void {
  const fee = formatNumber(CP_BREAK_FEE_GOLD);
  AppAlert.alert(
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
