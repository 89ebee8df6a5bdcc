// Vouchers for days of SVIP that a user has won.
import { number } from '../http/input';
import { get, post } from '../http/route';
import { activateSvipVoucher, svipVouchersOf } from '../world/svip-vouchers';

export const routes = [
  get('/games/draw/state', ({ world, user }) => ({ svipVouchers: svipVouchersOf(world, user.id) })),

  post('/games/svip-voucher/activate', ({ world, user, body }) =>
    activateSvipVoucher(world, user, number(body.voucherIndex) ?? -1),
  ),
];
