import { claimVipCustomId } from '@/features/vip/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { outcomeOf } from '@/lib/api/server-error';
import { refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import { purchaseCustomId } from '../api';
import type { StoreNotice } from '../parts/notice';
import { STORE_KEYS } from '../refresh';
import type { Terms } from './terms';

const { vipStatus, wallet } = APP_QUERY_KEYS.user;
/** The queries that contain the user's ID, or tell which IDs are free. */
const ID_KEYS = [...OWN_RECORD_KEYS, STORE_KEYS.idCheck()];

/** Rents a custom ID, or claims one that is free with the rank. `onDone` is called after a success. */
export function useIdPurchase(showNotice: (notice: StoreNotice) => void, onDone: () => void) {
  const buying = useOneAtATime();
  const claiming = useOneAtATime();

  const succeed = (title: string, message: string) => {
    showNotice({ type: 'success', title, message });
    onDone();
  };
  const fail = (title: string, error: unknown, otherwise: string) => {
    void refreshAll([wallet, vipStatus, ...ID_KEYS]);
    showNotice({ type: 'error', ...outcomeOf(error, title, otherwise) });
  };

  const buy = async (id: string, terms: Terms) => {
    try {
      await purchaseCustomId(id, terms.days, terms.currency);
      void refreshAll([wallet, ...ID_KEYS]);
      succeed('Custom ID Activated! ✨', `Your ID is now set to ${id} for ${terms.days} days.`);
    } catch (error) {
      fail('Purchase Failed', error, 'Could not purchase Custom ID.');
    }
  };
  const claim = async (id: string) => {
    try {
      const { customId } = await claimVipCustomId(id);
      void refreshAll([vipStatus, ...ID_KEYS]);
      succeed('VIP Custom ID Claimed! ✨', `Your ID is now set to ${customId} for free as a VIP perk.`);
    } catch (error) {
      fail('Claim Failed', error, 'Could not claim VIP Custom ID.');
    }
  };

  return {
    purchase: {
      busy: buying.busy,
      run: (id: string, terms: Terms) => void buying.run(() => buy(id, terms)),
    },
    claim: { busy: claiming.busy, run: (id: string) => void claiming.run(() => claim(id)) },
  };
}
