// Followers. Two people who follow each other are friends.
import { page } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, del, get, post } from '../http/route';
import { countDailyTask } from '../world/daily-room-tasks';
import { newFollower, notifySeldom } from '../world/notifications';
import { areApart, identityOf } from '../world/people';
import type { Person } from '../world/records';
import { countDeed } from '../world/season';
import type { World } from '../world/world';
import { visitorsOf } from './users-me';

/**
 * These routes let a user follow and unfollow people and read the lists and counts that result. A
 * follow is stored only on the person who makes it, in a set of ids, so followers are found by
 * searching everyone. A friendship is kept apart from the follows, in a set on both people, and
 * the routes that follow and unfollow must keep the two sides equal.
 */
const DAY_MS = 86_400_000;

/**
 * Visits each person in the world, as nobody holds a list of their own followers.
 */
const followersOf = (world: World, user: Person): Person[] =>
  [...world.people.values()].filter((person) => person.follows.has(user.id));

/**
 * An id without a person in the world is left out of the list.
 */
const followedBy = (world: World, user: Person): Person[] =>
  [...user.follows].flatMap((id) => world.people.get(id) ?? []);

/** The whole list, or a page if the request has a limit. */
function listed({ world, user, query }: Call<string, Person>, people: Person[]) {
  // Both flags are seen from the user who asks, whichever list is shown. In the list of followers,
  // isFollowing therefore tells whether the user follows that person back.
  const users = people.map((person) => ({
    ...identityOf(world, person),
    isFollowing: user.follows.has(person.id),
    isFriend: user.friends.has(person.id),
  }));
  return query.limit ? page(users, query) : users;
}

export const routes = [
  get('/follows/following', (call) => listed(call, followedBy(call.world, call.user))),
  get('/follows/followers', (call) => listed(call, followersOf(call.world, call.user))),

  get('/follows/stats', ({ world, user }) => ({
    followingCount: user.follows.size,
    followerCount: followersOf(world, user).length,
    friendsCount: user.friends.size,
    visitorCount: visitorsOf(world, user).length,
  })),

  post('/follows/:id', ({ world, user, params }) => {
    const person = world.people.get(params.id);
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'This user no longer exists.');
    if (person === user) throw refuse(400, 'INVALID_TARGET', 'You cannot follow yourself.');
    if (user.follows.has(person.id)) throw refuse(409, 'ALREADY_FOLLOWING', 'You follow this user already.');
    if (areApart(person, user)) {
      throw refuse(403, 'BLOCKED', 'You cannot follow this user.');
    }
    // Must run before the follow. It may create the list of notifications, which begins with the followers of that
    // moment: the new one would be in it twice.
    notifySeldom(world, person.id, newFollower(user), user, DAY_MS);
    // All refusals come before this line, so a refused follow leaves the sets as they were.
    user.follows.add(person.id);
    countDeed(world, user, 'follow', 1, person.id);
    countDailyTask(world, user.id, 'follows');
    // The second of two follows makes the friendship. If Ravi follows Asha already and Asha now
    // follows Ravi, both sets of friends get an entry; if he doesn't, only her follow is stored.
    const isFriend = person.follows.has(user.id);
    if (isFriend) {
      user.friends.add(person.id);
      person.friends.add(user.id);
    }
    return { isFollowing: true, isFriend };
  }),

  del('/follows/:id', ({ world, user, params }) => {
    // Unfollowing ends the friendship on both sides, but the other person's own follow stays.
    // Deleting an id that is not in a set does nothing, so the request can be repeated.
    user.follows.delete(params.id);
    user.friends.delete(params.id);
    world.people.get(params.id)?.friends.delete(user.id);
  }),
];
