// What the application asks for when it starts.
import type { BootstrapRecord } from '@/shared/wire/account';
import { open } from '../http/route';
import { ownFieldsOf, profileOf } from '../world/people';

export const routes = [
  open.get('/system-config/app-version', ({ world }) => world.versionPolicy),
  open.get('/app/config', ({ world }) => world.versionPolicy),

  open.get(
    '/api/v1/bootstrap',
    ({ world, user }): BootstrapRecord => ({
      authenticated: user !== null,
      ...(user && { user: { ...profileOf(world, user, user), ...ownFieldsOf(user) } }),
      seatLayouts: { allowed: [3, 5, 9, 10, 13, 16], default: 9 },
      clanCreationCost: { goldCoins: 5_000_000, superCoins: 2_000_000 },
    }),
  ),
];
