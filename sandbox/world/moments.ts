// Moments: posts with their likes and comments, and who may see them.
import type { Moment, MomentComment } from '@/shared/wire/social';
import { refuse } from '../http/refusal';
import { notify } from './notifications';
import { areApart, findAccount, isOnline, seenRoomOf } from './people';
import { stableId } from './random';
import type { Person } from './records';
import { type World, worldState } from './world';

export interface Video {
  url: string;
  key: string;
  posterUrl: string | null;
  durationMs: number | null;
}

/**
 * Times are kept as milliseconds and likes as user ids. `momentRecord` turns both into what a
 * particular viewer gets: an ISO date, a count and a `liked` flag.
 */
export interface StoredMoment {
  id: string;
  authorId: string;
  type: string;
  text: string;
  imageUrls: string[];
  video: Video | null;
  privacy: 'public' | 'friends';
  createdAt: number;
  /**
   * Ids of users. As a set it counts a user once, however often they like the moment.
   */
  likes: Set<string>;
}

export interface StoredComment {
  id: string;
  momentId: string;
  userId: string;
  /** The comment that this one replies to. */
  parentId: string | null;
  text: string;
  createdAt: number;
  likes: Set<string>;
}

/**
 * A copy of what was taken down, so that the staff's list can still show the text after the post
 * or comment itself has been deleted.
 */
interface Removed {
  authorId: string;
  target: 'post' | 'comment';
  text: string;
  imageUrls?: string[];
  videoKey?: string;
}

interface Removal extends Removed {
  id: string;
  by: string;
  category: string;
  note: string | null;
  at: number;
}

/**
 * Keyed by the moment's id. Comments are stored separately and point here through `momentId`.
 */
export const moments = worldState(() => new Map<string, StoredMoment>());
/** Oldest first. */
export const comments = worldState(() => new Map<string, StoredComment>());

/** Removals from before the world began. */
const EARLIER: [
  author: string,
  target: Removed['target'],
  text: string,
  category: string,
  daysAgo: number,
][] = [
  ['akash_g', 'post', 'Cheapest coins here, message me on my other number!', 'scam', 3],
  ['farhan', 'comment', 'Nobody wants to hear this voice. Leave.', 'harassment', 8],
  ['akash_g', 'post', 'Win a phone: share this with ten friends', 'spam', 112],
];

/** Posts and comments that moderators removed, for the staff; newest first. */
export const removals = worldState((world) =>
  EARLIER.flatMap(([author, target, text, category, daysAgo]): Removal[] => {
    // Both accounts must exist in this world. If the author or the staff member is not found, the
    // entry is left out.
    const [authorId, by] = [author, 'deepak.c'].map((name) => findAccount(world, name)?.id);
    const at = world.now() - daysAgo * 24 * HOUR_MS;
    // Built from author and age alone, so two entries of `EARLIER` with the same author and the
    // same `daysAgo` would get the same id.
    const id = stableId(`removal:${author}:${daysAgo}`);
    return authorId && by ? [{ id, by, authorId, target, text, category, note: null, at }] : [];
  }),
);

/**
 * The callback of `removals` above reads this constant, so it must not run before the module has
 * finished loading.
 */
const HOUR_MS = 3_600_000;

/**
 * False for a deleted account, a banned one, and one that `areApart` separates from the viewer.
 * Lifting a ban therefore brings the person's posts and comments back, since nothing was deleted.
 */
const isShownPerson = (world: World, id: string, viewer: Person): boolean => {
  const person = world.people.get(id);
  return !!person && !person.banned && !areApart(person, viewer);
};

/**
 * Authors pass first, so they still see their own moments while banned. For others the author must
 * be shown to them, and a moment for friends also needs the author in the viewer's own `friends`.
 */
export const maySee = (world: World, { authorId, privacy }: StoredMoment, viewer: Person): boolean =>
  authorId === viewer.id ||
  (isShownPerson(world, authorId, viewer) && (privacy === 'public' || viewer.friends.has(authorId)));

/** The moment with this id. Throws the same error if there is none and if the viewer may not see it. */
export function momentFor(world: World, id: string, viewer: Person): StoredMoment {
  const moment = moments(world).get(id);
  if (!moment || !maySee(world, moment, viewer))
    throw refuse(404, 'MOMENT_NOT_FOUND', 'This moment no longer exists.');
  return moment;
}

export function commentFor(world: World, id: string, viewer: Person): StoredComment {
  const comment = comments(world).get(id);
  if (!comment || !isShownPerson(world, comment.userId, viewer))
    throw refuse(404, 'COMMENT_NOT_FOUND', 'This comment no longer exists.');
  // Called only for the error it throws: a comment is out of reach if its moment is. The caller
  // then gets MOMENT_NOT_FOUND instead of COMMENT_NOT_FOUND.
  momentFor(world, comment.momentId, viewer);
  return comment;
}

/**
 * The comments of a moment, oldest first. Leaves out people whom a block separates from the viewer or from the
 * moment's author: nobody should be talked about where they can't see it.
 */
export function commentsOf(world: World, momentId: string, viewer: Person): StoredComment[] {
  // If the moment or its author is gone, the check against the author is skipped. Whether the
  // viewer may see the moment is not checked here; `momentFor` does that.
  const author = world.people.get(moments(world).get(momentId)?.authorId ?? '');
  // A Map yields its entries in the order of insertion, so the result is oldest first as long as
  // comments are added as they are written.
  return [...comments(world).values()].filter(
    ({ momentId: id, userId }) =>
      id === momentId &&
      isShownPerson(world, userId, viewer) &&
      (!author || isShownPerson(world, userId, author)),
  );
}

/** Administrators have no staff badge, but rank as staff. */
const tierOf = ({ officialTier, isAdmin }: Person) => (isAdmin ? 'admin' : officialTier);

/**
 * The tier comes from `tierOf`, so an administrator appears as 'admin' whatever their own
 * `officialTier` says.
 */
const summaryOf = (person: Person) => ({
  userId: person.id,
  username: person.username,
  displayName: person.displayName,
  avatarUrl: person.avatarUrl,
  avatarFrame: person.avatarFrame,
  officialTier: tierOf(person),
});

/**
 * `siblings` are the comments among which replies are counted. `momentRecord` passes the list it
 * already has, which saves filtering all comments again for each preview. Replies hidden from the
 * viewer don't count.
 */
export function commentRecord(
  world: World,
  comment: StoredComment,
  viewer: Person,
  siblings = commentsOf(world, comment.momentId, viewer),
): MomentComment {
  const { id, momentId, userId, parentId, text, createdAt, likes } = comment;
  const person = world.people.get(userId);
  return {
    _id: id,
    momentId,
    userId,
    parentId,
    text,
    createdAt: new Date(createdAt).toISOString(),
    likeCount: likes.size,
    liked: likes.has(viewer.id),
    replyCount: siblings.filter((other) => other.parentId === id).length,
    user: person && summaryOf(person),
  };
}

const PREVIEWED = 2;

/**
 * Check `maySee` first: this builds the record without asking whether the viewer may have it, and
 * fails if the author's account is gone. `commentCount` covers only comments shown to this viewer,
 * while `likeCount` covers all likes. The previews are the last two comments, newest first: of c1,
 * c2, c3 they are c3, c2.
 */
export function momentRecord(world: World, moment: StoredMoment, viewer: Person): Moment {
  const { id, authorId, type, text, imageUrls, video, privacy, createdAt, likes } = moment;
  const author = world.people.get(authorId)!;
  const shownComments = commentsOf(world, id, viewer);
  // The room that this viewer may know of, not simply the one the author is in; a closed room is
  // left out below.
  const room = seenRoomOf(world, author, viewer);
  return {
    _id: id,
    authorId,
    type,
    text,
    imageUrls,
    ...(video && {
      videoUrl: video.url,
      videoKey: video.key,
      videoPosterUrl: video.posterUrl,
      videoDurationMs: video.durationMs,
    }),
    privacy,
    createdAt: new Date(createdAt).toISOString(),
    author: {
      ...summaryOf(author),
      isOnline: (!author.isAnonymous || author === viewer) && isOnline(world, author),
      activeRoom: room && !room.isClosed ? { roomId: room.id, roomName: room.name } : null,
    },
    authorCountry: author.hideCountry ? null : author.country,
    liked: likes.has(viewer.id),
    likeCount: likes.size,
    commentCount: shownComments.length,
    previewComments: shownComments
      .slice(-PREVIEWED)
      .reverse()
      .map((comment) => commentRecord(world, comment, viewer, shownComments)),
  };
}

/** The moment with all of its likes and comments. */
export const rawMomentRecord = (world: World, moment: StoredMoment, viewer: Person): Moment => ({
  ...momentRecord(world, moment, viewer),
  likeUserIds: [...moment.likes],
  comments: commentsOf(world, moment.id, viewer).map((comment) => commentRecord(world, comment, viewer)),
});

const newestFirst = (a: StoredMoment, b: StoredMoment) => b.createdAt - a.createdAt;

/** Rises with likes and comments, and falls with age. */
function heatOf(world: World, { likes, createdAt }: StoredMoment, commentCount: number): number {
  // The 1 lets moments without likes or comments still be ranked by age, and the 3 added to the
  // hours keeps the divisor well above zero for a new post. A new moment without likes has 1 /
  // 3^1.3, about 0.24. One with 4 likes and 1 comment after 5 hours has 8 / 8^1.3, about 0.54, and
  // ranks higher.
  const hours = (world.now() - createdAt) / HOUR_MS;
  return (1 + likes.size + 3 * commentCount) / (hours + 3) ** 1.3;
}

/** Public moments, of one country if given. The viewer's own posts of the last hour come first. */
export function trending(world: World, viewer: Person, country: string | null): StoredMoment[] {
  // Counted in one pass for all moments. Hidden comments are included, so the heat of a moment
  // does not depend on who is looking.
  const commentCounts = new Map<string, number>();
  for (const { momentId } of comments(world).values())
    commentCounts.set(momentId, (commentCounts.get(momentId) ?? 0) + 1);
  // The viewer's fresh posts get in whatever their privacy or country, so that people find what
  // they have just posted.
  const isOwnNew = (moment: StoredMoment) =>
    moment.authorId === viewer.id && world.now() - moment.createdAt < HOUR_MS;
  const heat = new Map<StoredMoment, number>();
  for (const moment of moments(world).values()) {
    const author = world.people.get(moment.authorId);
    // Authors who hide their country are left out of a country's list, because being in it would
    // reveal the country.
    const isFromThere = !country || (author?.country === country && !author.hideCountry);
    const isWanted = isOwnNew(moment) || (moment.privacy === 'public' && isFromThere);
    if (isWanted && maySee(world, moment, viewer))
      heat.set(moment, heatOf(world, moment, commentCounts.get(moment.id) ?? 0));
  }
  // Own new posts give -1 against others and go first. Within the same group the difference is 0,
  // and the second rule decides: by time among own new posts, by heat among the rest.
  return [...heat.keys()].sort(
    (a, b) =>
      Number(isOwnNew(b)) - Number(isOwnNew(a)) ||
      (isOwnNew(a) ? newestFirst(a, b) : heat.get(b)! - heat.get(a)!),
  );
}

/** Moments of these authors and the viewer's own, newest first. */
export const momentsBy = (world: World, viewer: Person, authorIds: Set<string>): StoredMoment[] =>
  [...moments(world).values()]
    .filter((moment) => authorIds.has(moment.authorId) || moment.authorId === viewer.id)
    .filter((moment) => maySee(world, moment, viewer))
    .sort(newestFirst);

/**
 * Spreading the string splits it by code points, so the cut can't halve an emoji's surrogate pair.
 * Up to 60 characters stay whole; 61 become 57 and three dots, which makes 60 again.
 */
const shortened = (text: string) => {
  const letters = [...text.replace(/\s+/g, ' ')];
  return letters.length > 60 ? `${letters.slice(0, 57).join('')}...` : letters.join('');
};

const notifiedLikes = worldState(() => new Set<string>());

/** Notifies the author of a like, but only once for each user, even if they like it again. */
export function tellOfLike(world: World, moment: StoredMoment, user: Person): void {
  // The key stays when a like is withdrawn, which is what keeps a second like silent. Likes of
  // one's own moment return before a key is stored.
  const key = `${moment.id}:${user.id}`;
  if (moment.authorId === user.id || notifiedLikes(world).has(key)) return;
  notifiedLikes(world).add(key);
  const notice = {
    category: 'moment',
    title: `${user.displayName} likes your moment`,
    body: shortened(moment.text) || 'Open it to see who else does.',
    deepLink: `tavrio://moments/${moment.id}`,
  };
  // Passing the user as the doer makes the notification disappear from the list once their account
  // is deleted.
  notify(world, moment.authorId, notice, user);
}

/** Notifies the moment's author, the author of the comment that this one replies to, and people whom it mentions. */
export function tellOfComment(world: World, moment: StoredMoment, comment: StoredComment): void {
  const user = world.people.get(comment.userId)!;
  // Empty for a comment that is no reply, and also if the comment it replied to has been removed.
  const answered = comment.parentId && comments(world).get(comment.parentId)?.userId;
  const deepLink = `tavrio://moments/${moment.id}`;
  const body = shortened(comment.text);
  if (moment.authorId !== user.id) {
    const title = `${user.displayName} commented on your moment`;
    notify(world, moment.authorId, { category: 'moment', title, body, deepLink }, user);
  }
  // A moment's author who is answered under their own moment has already been told of the comment
  // above, so they get one notification, not two.
  if (answered && answered !== user.id && answered !== moment.authorId) {
    const title = `${user.displayName} replied to your comment`;
    notify(world, answered, { category: 'moment', title, body, deepLink }, user);
  }
  // Both have been dealt with above, so a mention of them in the same text adds nothing.
  tellOfMentions(world, moment, user, comment.text, [moment.authorId, answered]);
}

const MENTION = /@([\w.]*\w)/g;

/** Notifies people whom the user mentions in a moment or a comment, if they may see the moment. */
export function tellOfMentions(
  world: World,
  moment: StoredMoment,
  user: Person,
  text = moment.text,
  notified: unknown[] = [],
): void {
  // Lower case on both sides makes mentions ignore case, and the set makes a name that is repeated
  // count once.
  const names = new Set([...text.matchAll(MENTION)].map(([, name]) => name?.toLowerCase()));
  for (const person of world.people.values()) {
    if (!names.has(person.username.toLowerCase()) || person === user || notified.includes(person.id))
      continue;
    // Someone who can't open the moment, such as a stranger to a friends-only post, must not learn
    // of it through a mention.
    if (areApart(person, user) || !maySee(world, moment, person)) continue;
    const title = `${user.displayName} mentioned you`;
    const deepLink = `tavrio://moments/${moment.id}`;
    notify(world, person.id, { category: 'moment', title, body: shortened(text), deepLink }, user);
  }
}

/**
 * Deletes the comment and those that reply directly to it. An unknown id changes nothing.
 */
export function removeComment(world: World, id: string): void {
  for (const other of [...comments(world).values()])
    if (other.id === id || other.parentId === id) comments(world).delete(other.id);
}

/**
 * Comments live in their own map, so they have to be deleted here as well or they would stay
 * behind without a moment.
 */
export function removeMoment(world: World, id: string): void {
  moments(world).delete(id);
  for (const comment of [...comments(world).values()])
    if (comment.momentId === id) comments(world).delete(comment.id);
}

/**
 * The keys are the categories that `recordRemoval` accepts; the labels go into the author's
 * notification.
 */
const REASONS: Record<string, string> = {
  spam: 'Spam',
  nudity: 'Nudity',
  harassment: 'Harassment',
  violence: 'Violence',
  scam: 'Scam',
  other: 'It breaks the rules of the community',
};
/**
 * The error text in `recordRemoval` repeats this number, so change both together.
 */
const LONGEST_NOTE = 200;

/** True if the user may remove posts and comments of this author. */
export function mayModerate(user: Person, author?: Person): boolean {
  // These two may moderate anyone, administrators included. Supervisors and managers may not touch
  // an administrator's posts. Without an `author` the answer is whether the user may moderate at
  // all.
  if (user.isAdmin || user.isGlobalModerator) return true;
  return (
    ['supervisor', 'manager'].includes(user.officialTier ?? '') && (!author || tierOf(author) !== 'admin')
  );
}

/** Records who removed something and why, and notifies its author. */
export function recordRemoval(
  world: World,
  user: Person,
  what: Removed,
  reason: { category: string; note: string },
): void {
  // Only keeps the record and sends the notification; deleting the post or comment is a separate
  // step. All checks come before the first change, so a refused call leaves no trace.
  const { category, note } = reason;
  // A plain lookup would also find inherited names such as "toString" and accept them as a
  // category.
  const label = Object.hasOwn(REASONS, category) ? REASONS[category] : undefined;
  if (!label) throw refuse(400, 'INVALID_CATEGORY', 'Please select a valid reason category');
  if (category === 'other' && !note)
    throw refuse(400, 'NOTE_REQUIRED', 'A note is required when category is Other');
  if (note.length > LONGEST_NOTE) throw refuse(400, 'NOTE_TOO_LONG', 'Note must not exceed 200 characters');
  // The length of the list makes the id unique only while entries are added and not taken out.
  const id = stableId(`removal:${world.name}:${removals(world).length}`);
  removals(world).unshift({ ...what, id, by: user.id, category, note: note || null, at: world.now() });
  const name = what.target === 'post' ? 'moment' : 'comment';
  const words = shortened(what.text);
  notify(world, what.authorId, {
    category: 'warning',
    title: `Your ${name} was removed`,
    body: `A moderator took ${words ? `“${words}”` : 'it'} down. Reason: ${label}.`,
    deepLink: 'tavrio://moments',
  });
}
