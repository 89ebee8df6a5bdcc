// The feed's rules: query keys, changes to cached moments, permissions, and limits of texts.
import type { InfiniteData } from '@tanstack/react-query';
import type { FeedTab, Page } from '@/features/social/api';
import { listOf } from '@/lib/api/json';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Moment, MomentComment, PersonSummary } from '@/shared/wire/social';

/**
 * `pageParams` holds the cursor that each page was loaded with, null for the first one. Both
 * arrays must keep the same length and order.
 */
export type FeedPages = InfiniteData<Page<Moment>, string | null>;

/** Returns the country's code in capitals, or undefined if there is none. */
export function getDefaultFeedCountry(country?: string | null): string | undefined {
  // `||` instead of `??`, because a code made of blanks is trimmed to nothing and has to count as
  // none.
  return country?.trim().toUpperCase() || undefined;
}

/** Each country has its own trending feed. "self" stands for the one without a country. */
export function getFeedQueryKey(tab: FeedTab, country?: string | null): readonly string[] {
  // Each key begins with `moments.feeds`, so invalidating that prefix reaches all tabs and
  // countries at once.
  return tab === 'trending'
    ? [...APP_QUERY_KEYS.moments.feeds, tab, getDefaultFeedCountry(country) ?? 'self']
    : [...APP_QUERY_KEYS.moments.feeds, tab];
}

const MAX_PREVIEW_COMMENTS = 2;
/**
 * One shared object for all calls without a feed, so callers must not change it in place.
 */
const NO_PAGES: FeedPages = { pages: [], pageParams: [] };

/**
 * `||` also skips an empty id. `String` lets an id that arrives as a number match.
 */
const isMoment = (moment: Moment, id: string) => String(moment._id || moment.id) === id;
const isComment = (comment: MomentComment, id: string) => String(comment.id || comment._id) === id;
/**
 * `??` keeps a count of 0: with `likeCount` 0 and `likesCount` 7 the result is 0.
 */
const likesOf = ({ likeCount, likesCount }: Moment) => likeCount ?? likesCount ?? 0;
const commentsOf = ({ commentCount, commentsCount }: Moment) => commentCount ?? commentsCount ?? 0;

/** Only the changed moment becomes a new object, so that the other cards don't render again. */
function patchMoment(
  feed: FeedPages | undefined,
  momentId: string,
  change: (moment: Moment) => Partial<Moment>,
): FeedPages {
  // Callers get an empty feed instead of undefined, so a result written to the cache would create
  // an entry. `changeFeed` avoids that by not calling at all for a missing feed.
  if (!feed) return NO_PAGES;
  // Looks through all pages, so a moment that is listed twice is changed in both places. The feed
  // and its pages are new objects even if nothing matches.
  const pages = feed.pages.map((page) => ({
    ...page,
    items: page.items.map((moment) =>
      isMoment(moment, momentId) ? { ...moment, ...change(moment) } : moment,
    ),
  }));
  return { ...feed, pages };
}

export const patchMomentLikeInFeed = (
  feed: FeedPages | undefined,
  momentId: string,
  liked: boolean,
  count?: number,
): FeedPages =>
  patchMoment(feed, momentId, (moment) => {
    // With a count, the patch can be repeated and gives the same result, which `changeLike` relies
    // on when it runs the change again after a load. Without one, each call moves the count by
    // one: 4 becomes 5, or 3 for an unlike.
    const likeCount = count ?? Math.max(0, likesOf(moment) + (liked ? 1 : -1));
    // Both spellings of each field are written. Otherwise code that reads the other one would
    // still find the old value.
    return { liked, likedByMe: liked, likeCount, likesCount: likeCount };
  });

/** Restores the like from before the tap. */
export const rollbackMomentLikeInFeed = (
  feed: FeedPages | undefined,
  momentId: string,
  { liked, likeCount }: { liked: boolean; likeCount?: number },
): FeedPages => patchMomentLikeInFeed(feed, momentId, liked, likeCount);

export const patchMomentCommentInFeed = (
  feed: FeedPages | undefined,
  momentId: string,
  comment: MomentComment,
): FeedPages =>
  patchMoment(feed, momentId, (moment) => {
    // Counts on from the cached number, so adding the same comment twice counts it twice.
    const commentCount = commentsOf(moment) + 1;
    // The newest comes first, and the oldest falls off the end: adding 3 to [2, 1] gives [3, 2].
    const previewComments = [comment, ...listOf(moment.previewComments)].slice(0, MAX_PREVIEW_COMMENTS);
    return { commentCount, commentsCount: commentCount, previewComments };
  });

export const patchMomentCommentDeleteInFeed = (
  feed: FeedPages | undefined,
  momentId: string,
  commentId: string,
): FeedPages =>
  patchMoment(feed, momentId, (moment) => {
    // Goes down even if the comment isn't among the previews, since those hold two at most. It
    // stops at 0.
    const commentCount = Math.max(0, commentsOf(moment) - 1);
    const previewComments = listOf(moment.previewComments).filter(
      (comment) => !isComment(comment, commentId),
    );
    return { commentCount, commentsCount: commentCount, previewComments };
  });

export interface ModeratorViewer {
  userId: string;
  isAdmin?: boolean;
  officialTier?: string | null;
}

/**
 * Decides only whether the menu is shown. The order of the checks matters: one's own posts are
 * ruled out before any rank counts, and `isAdmin` is settled before the author's tier is looked
 * at. Without an `authorId`, one's own post can't be recognised.
 */
export function canShowModeratorDeleteMenu(
  viewer: ModeratorViewer | null | undefined,
  authorId?: string,
  authorTier?: string | null,
): boolean {
  if (!viewer || viewer.userId === authorId) return false;
  if (viewer.isAdmin) return true;
  return (
    ['supervisor', 'manager'].includes((viewer.officialTier ?? '').toLowerCase()) && authorTier !== 'admin'
  );
}

/**
 * Rounds to the nearest photo, so the index changes halfway through a swipe. A width of 0, as
 * before layout, would otherwise give NaN or Infinity.
 */
export const getCarouselIndex = (offset: number, width: number): number =>
  width <= 0 ? 0 : Math.max(0, Math.round(offset / width));

/**
 * The index counts from 0 but the label from 1: index 0 of 3 gives "1/3".
 */
export const getCarouselPaginationLabel = (index: number, count: number): string =>
  count <= 0 ? '' : `${index + 1}/${count}`;

/**
 * Keeps the index between 0 and the last photo: 7 of 3 gives 2. Without photos, `count - 1` would
 * be -1, hence the early 0.
 */
export const getLightboxInitialIndex = (index: number, count: number): number =>
  count <= 0 ? 0 : Math.min(Math.max(0, index), count - 1);

export const getMediaAspectRatio = (kind: 'video' | 'image'): number => (kind === 'video' ? 16 / 9 : 1);

export const LONGEST_COMMENT = 150;

export function getCommentRemainingChars(text: string, limit = LONGEST_COMMENT) {
  // `length` counts UTF-16 units, so most emojis use up two or more. Exactly 150 leaves 0 and is
  // still allowed.
  const remaining = limit - text.length;
  const isOverLimit = remaining < 0;
  return {
    remaining,
    isOverLimit,
    message: isOverLimit ? `Exceeds limit by ${-remaining} characters` : undefined,
  };
}

export const REPLY_BATCH = 5;

export function getRepliesPagingState(total: number, loaded: number, batch = REPLY_BATCH) {
  // More replies may be loaded than the total says, and that must not give a negative rest.
  const remainingCount = Math.max(0, total - loaded);
  // The last batch shrinks to what is left: with 12 in total and 10 loaded, it is 2.
  return { remainingCount, hasMore: remainingCount > 0, nextBatchSize: Math.min(batch, remainingCount) };
}

/** Threads are one level deep, so an answer to a reply belongs to the same thread. */
export function resolveReplyTarget(comment: {
  id: string;
  parentId?: string | null;
  user?: Partial<PersonSummary>;
}) {
  // An answer to reply r in thread c goes to c, and an answer to c itself goes to c too. The
  // mention ends with a blank so that typing can go on right after it.
  return {
    effectiveParentId: comment.parentId || comment.id,
    prefillMention: `@${comment.user?.username || comment.user?.displayName || 'user'} `,
  };
}

const REMOVAL_CATEGORIES = ['spam', 'nudity', 'harassment', 'violence', 'scam', 'other'];
export const LONGEST_NOTE = 200;

type ReasonCheck = { valid: true } | { valid: false; errorCode: string; errorMessage: string };

export function validateModeratorReasonForm(category?: string | null, note?: string | null): ReasonCheck {
  // `as const` keeps `valid` the literal false, by which callers can tell the two shapes of
  // `ReasonCheck` apart.
  const refuse = (errorCode: string, errorMessage: string) =>
    ({ valid: false, errorCode, errorMessage }) as const;
  // Trimmed first, so that blanks neither satisfy the required note nor use up the limit.
  const length = note?.trim().length ?? 0;
  // The first failed check wins: with an unknown category, the note isn't looked at.
  if (!category || !REMOVAL_CATEGORIES.includes(category))
    return refuse('INVALID_CATEGORY', 'Please select a valid reason category');
  if (category === 'other' && length === 0)
    return refuse('NOTE_REQUIRED', 'A note is required when category is Other');
  if (length > LONGEST_NOTE)
    return refuse('NOTE_TOO_LONG', `Note must not exceed ${LONGEST_NOTE} characters`);
  return { valid: true };
}

const RATE_LIMITED = {
  post: 'friends:rateLimitedPost',
  comment: 'friends:rateLimitedComment',
  like: 'friends:rateLimitedLike',
} as const;
/**
 * The union of the three keys above. It follows the table, so `translate` accepts a new entry
 * without a change here.
 */
type RateLimitKey = (typeof RATE_LIMITED)[keyof typeof RATE_LIMITED];

export const getFriendlyRateLimitMessage = (
  kind: keyof typeof RATE_LIMITED,
  translate: (key: RateLimitKey | 'friends:rateLimitedTitle' | 'friends:rateLimitedMessage') => string,
) => ({
  title: translate('friends:rateLimitedTitle'),
  message: translate(RATE_LIMITED[kind] ?? 'friends:rateLimitedMessage'),
});

/** Cuts a text without splitting a surrogate pair, such as an emoji. */
export const beginningOf = (text: string, length: number): string =>
  text.slice(0, length).replace(/[\ud800-\udbff]$/, '');

/** Puts a text that could not be sent back into its field, before what was typed since. */
export const putBack = (sent: string, typed: string): string => (typed.trim() ? `${sent} ${typed}` : sent);
