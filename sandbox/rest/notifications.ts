/*
 * Lists a user's notifications whole or in pages, counts the unread ones and marks one as read,
 * always working on the list that the world keeps for that user.
 */
import { page } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { notificationsOf, unreadNotifications } from '../world/notifications';

export const routes = [
  get('/me/notifications', ({ world, user }) => notificationsOf(world, user.id)),

  get('/notifications', ({ world, user, query }) => page(notificationsOf(world, user.id), query)),

  get('/me/notifications/unread-count', ({ world, user }) => ({
    count: unreadNotifications(world, user.id),
  })),

  post('/me/notifications/:id/read', ({ world, user, params }) => {
    // The search covers the user's own list, so another person's notification id gets the 404 too.
    const entry = notificationsOf(world, user.id).find(({ _id }) => _id === params.id);
    if (!entry) throw refuse(404, 'NOT_FOUND', 'This notification is gone.');
    // A repeated request keeps the time of the first reading.
    entry.readAt ??= new Date(world.now()).toISOString();
  }),
];
