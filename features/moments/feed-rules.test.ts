/*
 * Checks the feed's rules as pure functions, without a query cache or a server. Small helpers
 * build moments, comments and feeds of one page, each test hands them to the functions, and the
 * results are compared with what a card or form would need. The tables behind `test.each` hold one
 * case a row, with the expected result last. No test leaves state behind, so their order doesn't
 * matter.
 */
import type { Moment } from '@/shared/wire/social';
import {
  beginningOf,
  canShowModeratorDeleteMenu,
  type FeedPages,
  getCarouselIndex,
  getCommentRemainingChars,
  getDefaultFeedCountry,
  getFeedQueryKey,
  getLightboxInitialIndex,
  getRepliesPagingState,
  patchMomentCommentDeleteInFeed,
  patchMomentCommentInFeed,
  patchMomentLikeInFeed,
  resolveReplyTarget,
  validateModeratorReasonForm,
} from './feed-rules';

/**
 * Fields in `given` win over the defaults, so a test can blank `_id` and set `id` instead.
 */
const moment = (given: Partial<Moment>): Moment => ({ _id: 'a', authorId: 'u', createdAt: '', ...given });
const feedOf = (...items: Moment[]): FeedPages => ({
  pages: [{ items, nextCursor: null }],
  pageParams: [null],
});
const comment = (_id: string) => ({ _id, text: _id, createdAt: '' });
/**
 * Needs a feed whose first page holds at least one moment.
 */
const first = (feed: FeedPages) => feed.pages[0]!.items[0]!;

test('gives each country its own trending feed, but not its own friends feed', () => {
  // Blanks around a code and its case must not matter, or one country would fill two cache
  // entries.
  expect(getFeedQueryKey('trending', ' pk ')).toEqual(['moments', 'feed', 'trending', 'PK']);
  expect(getFeedQueryKey('trending', '  ')).toEqual(['moments', 'feed', 'trending', 'self']);
  expect(getFeedQueryKey('friends', 'PK')).toEqual(['moments', 'feed', 'friends']);
  expect([getDefaultFeedCountry(' in '), getDefaultFeedCountry(' '), getDefaultFeedCountry()]).toEqual([
    'IN',
    undefined,
    undefined,
  ]);
});

// In the first row a `likeCount` of 0 is a real count and beats the 7, so 0 + 1 = 1. In the
// second, a moment without counts starts at 0 and doesn't fall to -1. In the third, the given 9 is
// taken as it is, not 4 + 1.
test.each([
  [{ likeCount: 0, likesCount: 7 }, true, undefined, 1],
  [{}, false, undefined, 0],
  [{ likesCount: 4 }, true, 9, 9],
])(
  'a moment with %j that is patched to liked = %p and the count %p has %p likes',
  (given, liked, count, expected) => {
    const other = moment({ _id: 'b' });
    const feed = feedOf(moment(given), other);
    const patched = patchMomentLikeInFeed(feed, 'a', liked, count);
    expect(first(patched)).toMatchObject({
      liked,
      likedByMe: liked,
      likeCount: expected,
      likesCount: expected,
    });
    // Unchanged moments stay the same objects, so their cards don't render again.
    expect(patched.pages[0]!.items[1]).toBe(other);
    // The patch must not write into the feed it was given.
    expect(first(feed)).toEqual(moment(given));
  },
);

test('updates the number of comments, and previews the two newest', () => {
  // With an empty `_id`, the moment must be found by its `id`.
  const feed = feedOf(
    moment({ _id: '', id: 'a', commentsCount: 2, previewComments: [comment('2'), comment('1')] }),
  );
  // The count goes from 2 to 3, and comment 1 drops out because only two previews fit.
  const added = patchMomentCommentInFeed(feed, 'a', comment('3'));
  expect(first(added)).toMatchObject({ commentCount: 3, previewComments: [{ _id: '3' }, { _id: '2' }] });
  // Comment 1 was cut off before, so only one preview is left.
  const dropped = patchMomentCommentDeleteInFeed(added, 'a', '3');
  expect(first(dropped)).toMatchObject({ commentCount: 2, previewComments: [{ _id: '2' }] });
  // Deleting at a count of 0 must not give -1.
  const unseen = patchMomentCommentDeleteInFeed(feedOf(moment({ commentCount: 0 })), 'a', 'x');
  expect(first(unseen).commentCount).toBe(0);
  expect(patchMomentCommentInFeed(undefined, 'a', comment('1'))).toEqual({ pages: [], pageParams: [] });
});

// Nobody gets the menu for their own post, not even an admin. `isAdmin` outranks an author of the
// tier "admin", but a manager does not.
test.each([
  [null, 'u', null, false],
  [{ userId: 'u', isAdmin: true }, 'u', null, false],
  [{ userId: 'v', isAdmin: true }, 'u', 'admin', true],
  [{ userId: 'v', officialTier: 'Supervisor' }, 'u', 'Admin', true],
  [{ userId: 'v', officialTier: 'manager' }, 'u', 'admin', false],
  [{ userId: 'v', officialTier: 'helper' }, 'u', null, false],
])('whether the viewer %j may remove posts of %p, whose tier is %p: %p', (viewer, author, tier, may) =>
  expect(canShowModeratorDeleteMenu(viewer, author, tier)).toBe(may),
);

// Categories must match exactly, so "Spam" fails. Notes are measured after trimming: blanks alone
// count as no note, and 200 characters between two blanks still fit.
test.each([
  ['spam', '', undefined],
  ['Spam', '', 'INVALID_CATEGORY'],
  ['other', '   ', 'NOTE_REQUIRED'],
  ['violence', 'x'.repeat(201), 'NOTE_TOO_LONG'],
  ['violence', ` ${'x'.repeat(200)} `, undefined],
])('the reason %p with the note %p gives the error %p', (category, note, code) => {
  const check = validateModeratorReasonForm(category, note);
  expect(check.valid ? undefined : check.errorCode).toBe(code);
});

test('keeps the index of a photo within the row', () => {
  // 540 / 360 = 1.5 rounds up to photo 2. Overscroll to the left stays at 0, and a width of 0 must
  // not lead to a division.
  expect([getCarouselIndex(540, 360), getCarouselIndex(-20, 360), getCarouselIndex(5, 0)]).toEqual([2, 0, 0]);
  expect([getLightboxInitialIndex(7, 3), getLightboxInitialIndex(2, 0)]).toEqual([2, 0]);
});

test('offers the remaining replies of a thread, and adds answers to a reply to the same thread', () => {
  // 12 - 5 leaves 7, of which the next batch takes 5.
  expect(getRepliesPagingState(12, 5)).toEqual({ remainingCount: 7, hasMore: true, nextBatchSize: 5 });
  expect(getRepliesPagingState(12, 12)).toEqual({ remainingCount: 0, hasMore: false, nextBatchSize: 0 });
  expect(resolveReplyTarget({ id: 'r', parentId: 'c', user: { displayName: 'Asha' } })).toEqual({
    effectiveParentId: 'c',
    prefillMention: '@Asha ',
  });
  expect(resolveReplyTarget({ id: 'c' })).toEqual({ effectiveParentId: 'c', prefillMention: '@user ' });
});

test('counts the characters left for a comment', () => {
  expect(getCommentRemainingChars('x'.repeat(152))).toMatchObject({
    remaining: -2,
    message: 'Exceeds limit by 2 characters',
  });
  expect(getCommentRemainingChars('x'.repeat(150)).isOverLimit).toBe(false);
});

test('does not cut an emoji in half', () => {
  // The emoji takes two units of the string, so a cut at 3 would leave half of it.
  expect(beginningOf('ab💃cd', 3)).toBe('ab');
  expect(beginningOf('ab💃cd', 4)).toBe('ab💃');
});
