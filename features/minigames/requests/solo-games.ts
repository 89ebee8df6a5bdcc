// API calls for mystery boxes and vouchers.

import { apiFetch, apiPath } from '@/lib/api/client';
import { doOnce, isSince } from '@/lib/api/deeds';
import { postOnce } from '@/lib/api/methods';
import { session } from '@/lib/session';
import type { ChestOpening, ChestPrize, ChestTier, SvipVoucher } from '@/shared/wire/minigames';

export const getMysteryBoxHistory = async (limit = 10) =>
  apiFetch<{ opens?: ChestOpening[] }>(apiPath`/games/mystery-box/history/me?limit=${limit}`);

let lastBox: Promise<unknown> = Promise.resolve();

/**
 * Opens one box at a time, because a box with a lost response is looked up in the history of openings.
 * `onFound` gets a prize that was found only after the player was told that the outcome is unknown.
 */
export function openTierMysteryBox(
  tier: ChestTier,
  onFound?: (prize: ChestPrize) => void,
): Promise<ChestPrize> {
  const user = session.userId();
  const open = async () => {
    // While this box was waiting for the previous one, the user may have changed: the next user must not pay.
    if (session.userId() !== user) throw new Error('Its user has signed out');
    return doOnce<ChestPrize>({
      name: `chest ${tier}`,
      send: (key) => postOnce(key, '/games/mystery-box/open', { tier }),
      async findResult(since) {
        const { opens = [] } = await getMysteryBoxHistory();
        const opening = opens.find((one) => one.tier === tier && isSince(one.at, since));
        return opening && { ...opening, isWin: opening.multiplier > 1, netPayout: opening.payout };
      },
      noticeTitle: 'Mystery Box',
      onFound,
    });
  };
  const box = lastBox.then(open, open);
  lastBox = box;
  return box;
}

/** The user's vouchers for days of SVIP. */
export const getDrawState = () => apiFetch<{ svipVouchers?: SvipVoucher[] }>('/games/draw/state');

/** The server knows vouchers only by position. After a lost response, the list shows which one is gone. */
export async function activateSvipVoucher(vouchers: SvipVoucher[], voucherIndex: number) {
  const { tier = 0, days = 0 } = vouchers[voucherIndex] ?? {};
  const name = JSON.stringify(vouchers[voucherIndex]);
  const countIn = (list: SvipVoucher[]) => list.filter((one) => JSON.stringify(one) === name).length;
  return doOnce<{ activatedTier: number; daysGranted: number }>({
    name: `voucher ${name}`,
    noticeTitle: `SVIP ${tier}`,
    send: (key) => postOnce(key, '/games/svip-voucher/activate', { voucherIndex }),
    async findResult() {
      const { svipVouchers = [] } = await getDrawState();
      return countIn(svipVouchers) < countIn(vouchers)
        ? { activatedTier: tier, daysGranted: days }
        : undefined;
    },
  });
}
