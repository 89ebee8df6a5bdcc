/*
 * Checks the choice of button against one fixed set of relations. The table covers search results
 * on each tab and listed people on two of them; the last test covers a listed follower.
 */
import { actionFor, type FollowTab } from './follow-rows';

/**
 * A friend is in both sets, so the rows for 'friend' found by search also prove that friendship
 * outranks following.
 */
const known = { followed: new Set(['followed', 'friend']), friends: new Set(['friend']) };

test.each<[FollowTab, string, boolean, string]>([
  ['following', 'followed', false, 'unfollow'],
  ['friends', 'friend', false, 'unfriend'],
  ['friends', 'stranger', true, 'follow'],
  ['following', 'stranger', true, 'follow'],
  ['friends', 'followed', true, 'unfollow'],
  ['following', 'friend', true, 'unfriend'],
  ['followers', 'friend', true, 'unfriend'],
])(
  'on the tab %p, the person %p (found by search: %p) gets the button %p',
  (tab, userId, isSearchResult, action) =>
    expect(actionFor(tab, { userId }, isSearchResult, known)).toBe(action),
);

// The id 'a' is in neither set, so the answer can only come from isFollowing.
test('offers to unfollow a follower whom the user follows back', () =>
  expect(actionFor('followers', { userId: 'a', isFollowing: true }, false, known)).toBe('unfollow'));
