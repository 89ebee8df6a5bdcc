// Moments and their comments, and the weddings announced above the feed.
import { randomUUID } from 'node:crypto';
import type { LikeResult } from '@/shared/wire/social';
import type { Body } from '../http/input';
import { legible, number, ownPicture, page, requiredText, text, texts } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, post } from '../http/route';
import { refuseAnonymous } from '../world/anonymity';
import {
  commentFor,
  commentRecord,
  comments,
  commentsOf,
  mayModerate,
  maySee,
  momentFor,
  momentRecord,
  moments,
  momentsBy,
  rawMomentRecord,
  recordRemoval,
  removeComment,
  removeMoment,
  type StoredComment,
  type StoredMoment,
  tellOfComment,
  tellOfLike,
  tellOfMentions,
  trending,
  type Video,
} from '../world/moments';
import type { Person } from '../world/records';
import { report } from '../world/reports';
import { personById } from '../world/room-roles';
import { runningWeddings } from '../world/weddings';
import { type World, worldState } from '../world/world';

/**
 * This is compared with `length`, which counts UTF-16 units, so many an emoji takes two of the
 * 500. The limit for comments is handed to `requiredText` instead.
 */
const LONGEST_TEXT = 500;
const LONGEST_COMMENT = 150;
const MAX_PHOTOS = 9;
const MINUTE_MS = 60_000;

/** How often a user can do something, and in which time. */
const LIMITS = {
  post: { most: 20, ms: 10 * MINUTE_MS },
  comment: { most: 30, ms: MINUTE_MS },
  like: { most: 90, ms: MINUTE_MS },
} as const;
/** By action and user: the recent times at which the user did it. */
const recentTimes = worldState(() => new Map<string, number[]>());

/**
 * The window slides: only times within the last `ms` count. After 20 posts in ten minutes the next
 * one gets 429, until the oldest has left the window. A refused attempt is not entered, so trying
 * again does not lengthen the wait. Call this after the checks on the input, because it counts
 * whether or not the action succeeds.
 */
function countAgainstLimit(world: World, user: Person, kind: keyof typeof LIMITS): void {
  const { most, ms } = LIMITS[kind];
  // Each action has its own count, so likes do not use up posts. Likes of moments and of comments
  // share one.
  const key = `${kind}:${user.id}`;
  const recent = (recentTimes(world).get(key) ?? []).filter((at) => at > world.now() - ms);
  if (recent.length >= most) throw refuse(429, 'RATE_LIMITED', 'You are doing that too fast.');
  // The filtered list is stored, so old times drop out and an entry never grows beyond `most`.
  recentTimes(world).set(key, [...recent, world.now()]);
}

/**
 * A UUID without its dashes has 32 hex digits, of which 24 are kept. The ids must stay free of
 * dashes, because `feedPage` splits its cursors there.
 */
const newId = () => randomUUID().replaceAll('-', '').slice(0, 24);

/** The order changes while people scroll, so a page begins after the last moment of the previous page. */
function feedPage(list: StoredMoment[], query: { cursor?: string; limit?: string }) {
  // A cursor such as `20-<id>` holds the index at which the next page would start and the id of
  // the last moment shown.
  const [place, lastId] = (query.cursor ?? '').split('-');
  const found = lastId ? list.findIndex(({ id }) => id === lastId) : -1;
  // The id counts for more than the index. If the last moment has moved to index 23, the page
  // begins at 24. If it has left the list, the index from the cursor serves instead, and without a
  // cursor the page begins at 0.
  const start = found >= 0 ? found + 1 : Math.max(0, number(place) ?? 0);
  // At least one item is given even for a limit of 0. An empty page in the middle of the list
  // would have no last moment for the next cursor.
  const limit = Math.min(50, Math.max(1, number(query.limit) ?? 20));
  const items = list.slice(start, start + limit);
  const end = start + items.length;
  // If `end` lies before the end of the list, the page has at least one item, so `at(-1)!` holds.
  // A start beyond the list gives no items and a null cursor.
  return { items, nextCursor: end < list.length ? `${end}-${items.at(-1)!.id}` : null };
}

function videoOf(body: Body): Video | null {
  const url = text(body.videoUrl);
  if (!url) return null;
  const key = text(body.videoKey);
  // The address has to match the key: `/m/abc` needs the key `abc`. The key is later handed over
  // with a removal by the staff, so the two must mean the same upload.
  if (url !== `/m/${key}`) throw refuse(400, 'INVALID_MEDIA', 'This video was not uploaded here.');
  return { url, key, posterUrl: ownPicture(body.videoPosterUrl), durationMs: number(body.videoDurationMs) };
}

function toggleLike(likes: Set<string>, userId: string): LikeResult {
  // `delete` returns true if the user was in the set, so one call takes a like back and tells that
  // there was one. On the first tap it returns false, and the user is added. On the second the
  // like is gone. The caller's own set is changed.
  const liked = !likes.delete(userId);
  if (liked) likes.add(userId);
  return { liked, likeCount: likes.size };
}

/**
 * Null means that no reason was sent, which matters when a comment is deleted. An empty object
 * still counts as a reason, though its category then fails the staff's check.
 */
function reasonOf(body: Body) {
  const { category, note } = (body.reason ?? {}) as Body;
  return body.reason ? { category: text(category), note: text(note) } : null;
}

export const routes = [
  get('/moments/feed', ({ world, user, query }) => {
    const tab = text(query.tab);
    // Without a tab the answer is a bare list of at most 50 raw records. With a tab it is an
    // object with `items` and `nextCursor`.
    if (!tab)
      return momentsBy(world, user, user.follows)
        .slice(0, 50)
        .map((moment) => rawMomentRecord(world, moment, user));
    const country = text(query.country).toUpperCase() || null;
    // The country filters the trending tab only. A tab that is neither 'trending' nor 'friends'
    // shows the people the user follows.
    const list =
      tab === 'trending'
        ? trending(world, user, country)
        : momentsBy(world, user, tab === 'friends' ? user.friends : user.follows);
    const { items, nextCursor } = feedPage(list, query);
    return { items: items.map((moment) => momentRecord(world, moment, user)), nextCursor };
  }),

  get('/moments/user/:id', ({ world, user, params }) => {
    refuseAnonymous(personById(world, params.id), user);
    return [...moments(world).values()]
      .filter((moment) => moment.authorId === params.id && maySee(world, moment, user))
      .sort((a, b) => b.createdAt - a.createdAt)
      .map((moment) => rawMomentRecord(world, moment, user));
  }),

  get('/moments/:id', ({ world, user, params }) =>
    rawMomentRecord(world, momentFor(world, params.id, user), user),
  ),

  post('/moments', ({ world, user, body }) => {
    const words = legible(body.text);
    // An address for which `ownPicture` gives nothing is dropped without an error. If no picture
    // is left, and there are neither words nor a video, the moment is refused as empty.
    const imageUrls = texts(body.imageUrls).flatMap((address) => ownPicture(address) ?? []);
    const video = videoOf(body);
    if (!words && imageUrls.length === 0 && !video)
      throw refuse(400, 'EMPTY_MOMENT', 'Write something or add a photo.');
    if (words.length > LONGEST_TEXT)
      throw refuse(400, 'TEXT_TOO_LONG', `A moment can have at most ${LONGEST_TEXT} characters.`);
    if (imageUrls.length > MAX_PHOTOS || (video && imageUrls.length > 0))
      throw refuse(400, 'INVALID_MEDIA', 'A moment has up to nine photos, or one video.');
    // Counted only now, so a moment refused above does not use up one of the twenty.
    countAgainstLimit(world, user, 'post');
    // Values from the request are narrowed here: the type is cut to 20 characters and falls back
    // to 'post', and any privacy other than 'friends' means 'public'.
    const moment: StoredMoment = {
      id: newId(),
      authorId: user.id,
      type: text(body.type).slice(0, 20) || 'post',
      text: words,
      imageUrls,
      video,
      privacy: body.privacy === 'friends' ? 'friends' : 'public',
      createdAt: world.now(),
      likes: new Set(),
    };
    // The moment is stored before anybody is told, so the link in a notification has something to
    // lead to.
    moments(world).set(moment.id, moment);
    tellOfMentions(world, moment, user);
    return rawMomentRecord(world, moment, user);
  }),

  del('/moments/:id', ({ world, user, params, body }) => {
    // A moment that the user may not see fails here. The 403 below is left for those they can see
    // but not delete.
    const moment = momentFor(world, params.id, user);
    const { authorId, text: words, imageUrls, video } = moment;
    if (authorId !== user.id) {
      if (!mayModerate(user, world.people.get(authorId)))
        throw refuse(403, 'FORBIDDEN', 'You can only delete your own moments.');
      const what = { target: 'post', authorId, text: words, imageUrls, videoKey: video?.key } as const;
      // This must come before the removal. It throws if the category is invalid or a needed note
      // is absent, and then the moment has to be still there. A request without a reason is passed
      // on with a blank category and so refused. Authors who delete their own moments skip all
      // this.
      recordRemoval(world, user, what, reasonOf(body) ?? { category: '', note: '' });
    }
    removeMoment(world, moment.id);
  }),

  post('/moments/:id/like', ({ world, user, params }) => {
    const moment = momentFor(world, params.id, user);
    countAgainstLimit(world, user, 'like');
    const result = toggleLike(moment.likes, user.id);
    // Taking a like back notifies nobody.
    if (result.liked) tellOfLike(world, moment, user);
    return result;
  }),

  post('/moments/:id/report', ({ world, user, params, body }) => {
    const { id: targetId, authorId, text: words, imageUrls: pictures } = momentFor(world, params.id, user);
    const reason = requiredText(body.reason, 'A reason');
    report(world, user, { targetType: 'moment', targetId, reason, authorId, words, pictures });
  }),

  get('/moments/:id/comments', ({ world, user, params, query }) => {
    const all = commentsOf(world, momentFor(world, params.id, user).id, user);
    // Threads run in the opposite direction to the replies inside them, which keep the order of
    // `commentsOf`. `filter` has made a new array, so `reverse` leaves `all` as it was.
    const top = all.filter(({ parentId }) => parentId === null).reverse();
    const { items, nextCursor } = page(top, query);
    return { items: items.map((comment) => commentRecord(world, comment, user, all)), nextCursor };
  }),

  post('/moments/:id/comments', ({ world, user, params, body }) => {
    const moment = momentFor(world, params.id, user);
    const words = requiredText(body.text, 'A comment', LONGEST_COMMENT);
    // The lookup is made for this user, so answering a comment hidden from them fails as if it did
    // not exist.
    const answered = text(body.parentId) ? commentFor(world, text(body.parentId), user) : null;
    // The moment comes from the address and the parent from the body, so the two may disagree.
    // Without this check a reply could join a thread under another moment.
    if (answered && answered.momentId !== moment.id)
      throw refuse(400, 'INVALID_PARENT', 'This comment belongs to another moment.');
    countAgainstLimit(world, user, 'comment');
    const comment: StoredComment = {
      id: newId(),
      momentId: moment.id,
      userId: user.id,
      // Threads have one level: a reply to a reply belongs to the comment at their top.
      parentId: answered && (answered.parentId ?? answered.id),
      text: words,
      createdAt: world.now(),
      likes: new Set(),
    };
    comments(world).set(comment.id, comment);
    tellOfComment(world, moment, comment);
    return commentRecord(world, comment, user);
  }),

  get('/comments/:id/replies', ({ world, user, params, query }) => {
    const { id, momentId } = commentFor(world, params.id, user);
    const all = commentsOf(world, momentId, user);
    // For a comment that is itself a reply, this finds nothing posted through the route above,
    // since that hangs each answer on the top comment.
    const replies = all.filter(({ parentId }) => parentId === id);
    const { items, nextCursor } = page(replies, query, 5);
    return { items: items.map((reply) => commentRecord(world, reply, user, all)), nextCursor };
  }),

  post('/comments/:id/like', ({ world, user, params }) => {
    const comment = commentFor(world, params.id, user);
    countAgainstLimit(world, user, 'like');
    return toggleLike(comment.likes, user.id);
  }),

  del('/comments/:id', ({ world, user, params, body }) => {
    const { id, userId, momentId, text: words } = commentFor(world, params.id, user);
    const reason = reasonOf(body);
    // Users may delete their own comments, and all comments on their moments. With a reason, they act as staff.
    const mayDelete = userId === user.id || moments(world).get(momentId)?.authorId === user.id;
    // The author of the moment may remove a comment by somebody else without a reason, and no
    // record is made. If they send one, they need the staff's right, and the removal is recorded.
    // Deleting one's own comment skips this branch even with a reason.
    if (!mayDelete || (reason && userId !== user.id)) {
      if (!mayModerate(user, world.people.get(userId)))
        throw refuse(403, 'FORBIDDEN', 'You cannot delete this comment.');
      const what = { target: 'comment', authorId: userId, text: words } as const;
      // As with moments, this may throw and so has to run before the comment is removed.
      recordRemoval(world, user, what, reason ?? { category: '', note: '' });
    }
    removeComment(world, id);
  }),

  get('/cp/wedding/active', ({ world }) => runningWeddings(world)),
];
