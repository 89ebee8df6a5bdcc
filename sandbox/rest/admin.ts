// What only administrators may do.
import { flag } from '../http/input';
import { refuse } from '../http/refusal';
import { get, put } from '../http/route';
import type { Person } from '../world/records';
import { worldState } from '../world/world';

/** Administrators who move about unseen. */
const unseen = worldState(() => new Set<string>());

function requireAdmin(user: Person): void {
  if (!user.isAdmin) throw refuse(403, 'FORBIDDEN', 'This is for administrators.');
}

export const routes = [
  get('/admin/special-power', ({ world, user }) => {
    requireAdmin(user);
    return { enabled: unseen(world).has(user.id) };
  }),

  put('/admin/special-power', ({ world, user, body }) => {
    requireAdmin(user);
    if (flag(body.enabled)) unseen(world).add(user.id);
    else unseen(world).delete(user.id);
    return { enabled: unseen(world).has(user.id) };
  }),
];
