// Requests that the application sends when it starts.
import { DEFAULT_TOPUP_PACKS } from '@/shared/top-up-packs';
import type { BootstrapRecord } from '@/shared/wire/account';
import { open } from '../http/route';
import { noteVersion, policyFor } from '../world/app-versions';
import { chats, unreadFor } from '../world/chats';
import { FOUNDING_FEE } from '../world/families';
import { unreadNotifications } from '../world/notifications';
import { ownFieldsOf, profileOf } from '../world/people';
import { claimedTiersOf, monthlyExpOf } from '../world/recharges';
import type { Person } from '../world/records';
import { pausedGames } from '../world/switches';
import { walletOf } from '../world/wallets';
import type { World } from '../world/world';
import { CASHOUT_PACKAGES } from './wallet';

/**
 * Chats that the user isn't a member of are left out before adding up, so the sum covers only
 * messages that this user could read.
 */
const unreadMessages = (world: World, user: Person) =>
  [...chats(world).values()]
    .filter((chat) => chat.members.has(user.id))
    .reduce((sum, chat) => sum + unreadFor(chat, user), 0);

/**
 * Collects the parts of the start-up answer that exist only for a signed-in user. Where profileOf
 * and ownFieldsOf share a field, the latter wins, because it is spread later; the wallet and the
 * monthly points override both.
 */
function accountOf(world: World, user: Person): Pick<BootstrapRecord, 'user' | 'unread' | 'firstRecharge'> {
  const { goldCoins, superCoins } = walletOf(world, user.id);
  return {
    user: {
      ...profileOf(world, user, user),
      ...ownFieldsOf(user),
      wallet: { goldCoins, superCoins },
      monthlyRechargeExp: monthlyExpOf(world, user.id),
    },
    unread: { notifications: unreadNotifications(world, user.id), messages: unreadMessages(world, user) },
    firstRecharge: {
      claimed: claimedTiersOf(world, user.id),
      tiers: { A: { itemsValueInr: 899 }, B: { itemsValueInr: 6_499 }, C: { itemsValueInr: 74_999 } },
      nextModalAt: null,
    },
  };
}

/**
 * Both paths give the same answer, chosen by the build number in the query, and need no signed-in
 * user.
 */
export const routes = [
  open.get('/system-config/app-version', ({ world, query }) => policyFor(world, query.build)),
  open.get('/app/config', ({ world, query }) => policyFor(world, query.build)),

  open.get('/api/v1/bootstrap', ({ world, user, headers }): BootstrapRecord => {
    // The route is open, so `user` may be null; a version can be noted only for somebody who is
    // known.
    if (user) noteVersion(world, user.id, headers);
    // Spreading null adds nothing, so without a user the fields user, unread and firstRecharge are
    // absent rather than null. The two cashout limits agree with each other: 10,000,000 × 0.00005
    // = 500. A change to the rate or to one limit therefore affects the others.
    return {
      authenticated: user !== null,
      ...(user && accountOf(world, user)),
      seatLayouts: { allowed: [3, 5, 9, 10, 13, 16], default: 9 },
      packs: [...DEFAULT_TOPUP_PACKS],
      packsVersion: '1',
      cashoutConfig: {
        minSuperDiamonds: 10_000_000,
        minWithdrawalInr: 500,
        rate: 0.00005,
        packages: CASHOUT_PACKAGES,
      },
      clanCreationCost: FOUNDING_FEE,
      pausedGames: [...pausedGames(world)],
    };
  }),
];
