// Changes feeds in the query cache. Pass the key from the time of the tap: another feed may be on screen when
// the response arrives. Likes need no key.
import type { QueryKey } from '@tanstack/react-query';
import { togglePostLike } from '@/features/social/api';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { queryClient, whenLoaded } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { LikeResult, Moment, MomentComment } from '@/shared/wire/social';
import { flipped } from './card/use-like';
import {
  type FeedPages,
  patchMomentCommentDeleteInFeed,
  patchMomentCommentInFeed,
  patchMomentLikeInFeed,
  rollbackMomentLikeInFeed,
} from './feed-rules';

/** Keys of all lists that show moments with their likes. */
export const MOMENT_LISTS = [APP_QUERY_KEYS.moments.feeds, APP_QUERY_KEYS.moments.ofUser()];

/** Does nothing if the feed isn't in the cache. */
function changeFeed(key: QueryKey, change: (feed: FeedPages) => FeedPages): void {
  queryClient.setQueryData<FeedPages>(key, (feed) => feed && change(feed));
}

const renew = (key: QueryKey) => void queryClient.invalidateQueries({ queryKey: key });

/** Changes a like in every list. In one that still showed the old state, the next tap would take the like back. */
function changeLikes(change: (feed: FeedPages) => FeedPages): void {
  const { feeds, ofUser } = APP_QUERY_KEYS.moments;
  for (const query of queryClient.getQueryCache().findAll({ queryKey: feeds })) {
    const { dataUpdatedAt, isInvalidated } = query.state;
    // Feeds that are out of sight keep their age: when one is shown, it loads again only if it is due.
    const updatedAt = query.isActive() ? undefined : isInvalidated ? 0 : dataUpdatedAt;
    queryClient.setQueryData<FeedPages>(query.queryKey, (feed) => feed && change(feed), { updatedAt });
  }
  queryClient.setQueriesData<Moment[]>({ queryKey: ofUser() }, (items) => {
    if (!items) return;
    const { pages } = change({ pages: [{ items, nextCursor: null }], pageParams: [null] });
    return pages.flatMap((page) => page.items);
  });
}

/** The last change of each moment's like. */
const lastChanges = new Map<string, unknown>();

/** A list that is loading just now may still contain the old like, so the change is made again when it has loaded. */
function changeLike(momentId: string, { liked, likeCount }: LikeResult): void {
  const change = (feed: FeedPages) => patchMomentLikeInFeed(feed, momentId, liked, likeCount);
  changeLikes(change);
  lastChanges.set(momentId, change);
  for (const queryKey of MOMENT_LISTS) {
    whenLoaded(queryClient, queryKey, () => {
      if (lastChanges.get(momentId) === change) changeLikes(change);
    });
  }
}

/** Shows the like at once. Then the response replaces it, or a refusal reverts it. */
export async function toggleLike(momentId: string, liked: boolean, likeCount: number): Promise<LikeResult> {
  changeLike(momentId, flipped({ liked, likeCount }));
  try {
    const result = await togglePostLike(momentId);
    changeLike(momentId, result);
    return result;
  } catch (error) {
    lastChanges.delete(momentId);
    if (!isOutcomeUnknown(error))
      changeLikes((feed) => rollbackMomentLikeInFeed(feed, momentId, { liked, likeCount }));
    throw error;
  }
}

export function addComment(key: QueryKey, momentId: string, comment: MomentComment): void {
  changeFeed(key, (feed) => patchMomentCommentInFeed(feed, momentId, comment));
  renew(key);
}

export function dropComment(key: QueryKey, momentId: string, commentId: string): void {
  changeFeed(key, (feed) => patchMomentCommentDeleteInFeed(feed, momentId, commentId));
  renew(key);
}

export function dropMoment(key: QueryKey, momentId: string): void {
  const drop = () =>
    changeFeed(key, (feed) => ({
      ...feed,
      pages: feed.pages.map((page) => ({ ...page, items: page.items.filter(({ _id }) => _id !== momentId) })),
    }));
  drop();
  // A response from before the deletion, or `addMoment`, may bring it back.
  whenLoaded(queryClient, key, drop);
}

/** Puts a new moment first, even in a feed that has not been loaded yet. */
export function addMoment(key: QueryKey, moment: Moment): void {
  // The response to a new moment may lack its author.
  const author = moment.author ?? useIdentityCacheStore.getState().usersById[moment.authorId];
  const addTo = (feed?: FeedPages): FeedPages => {
    const [first, ...others] = feed?.pages ?? [];
    const items = [{ ...moment, author }, ...(first?.items ?? [])];
    if (!feed || !first) return { pages: [{ items, nextCursor: null }], pageParams: [null] };
    return { ...feed, pages: [{ ...first, items }, ...others] };
  };
  queryClient.setQueryData<FeedPages>(key, addTo);
  renew(APP_QUERY_KEYS.moments.feeds);
  // Servers may list it far below the popular ones. It would vanish at once, as if it had not been published.
  whenLoaded(queryClient, key, () =>
    changeFeed(key, (feed) =>
      feed.pages.some(({ items }) => items.some(({ _id }) => _id === moment._id)) ? feed : addTo(feed),
    ),
  );
}
