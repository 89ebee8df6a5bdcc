// The user's own profile: names, pictures, titles, voice greeting and visitors.
import { drawAvatarConfig } from '@/shared/cartoon-avatar';
import { RANK_PERKS } from '@/shared/rank-perks';
import { titleEffectsUpTo } from '@/shared/title-effects';
import { displayNameIn, flag, legible, ownPicture, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, patch, post, put } from '../http/route';
import { refuseAnonymous } from '../world/anonymity';
import { notify } from '../world/notifications';
import { areApart, defaultAvatar, isDefaultAvatarKey, ownFieldsOf, profileOf } from '../world/people';
import { isSvipFrame, mayEngrave, perksOf, requirePerk } from '../world/perks';
import type { Person } from '../world/records';
import { report, reports } from '../world/reports';
import { personById } from '../world/room-roles';
import { becomeAnother } from '../world/rooms';
import { activeTableOf } from '../world/table-matches';
import { keepUpload, uploads } from '../world/uploads';
import { changeLooks, equip, takeOffEnded } from '../world/wardrobe';
import { type World, worldState } from '../world/world';
import { dateOfBirthIn } from './auth';

/**
 * Handles what users change about themselves and what others may see of it. Profile changes are
 * first collected and checked as a whole, then applied through `changeLooks`, or inside
 * `becomeAnother` when the user switches anonymity. Voice greetings, cartoon avatars, country
 * changes and visits live in per-world maps keyed by user id, outside the `Person` record.
 * Greetings are hidden and old visits dropped when they are read, so readers should go through
 * `voiceBioOf` and `visitorsOf` instead of the maps.
 */
const DAY_MS = 86_400_000;
const COUNTRY_PAUSE_DAYS = 30;
/**
 * Counts different people: the reporters of all matching reports are merged in a Set, so somebody
 * who appears in two of them counts once.
 */
const REPORTS_TO_HIDE = 3;
/**
 * Measured in characters of the JSON text, not in bytes.
 */
const MAX_AVATAR_JSON_LENGTH = 2_000;
/**
 * Older visits are filtered out on reading; they are not deleted from the map.
 */
const VISITS_SHOWN_MS = 7 * DAY_MS;
/** The approximate size of one second of a recording. */
const VOICE_BYTES_PER_SECOND = 4_000;

const voiceBios = worldState(() => new Map<string, { url: string; durationSec: number }>());

/**
 * Whether so many people have reported a voice greeting that only its owner can still hear it. Reports that the staff has
 * dismissed don't count. The `words` of such a report are the recording's address.
 */
const isSilenced = (world: World, url: string): boolean =>
  new Set(reports(world).flatMap((one) => (one.words === url && one.outcome !== 'dismissed' ? one.by : [])))
    .size >= REPORTS_TO_HIDE;

/**
 * Returns null both when there is no greeting and when it is silenced, so callers can't tell the
 * two apart. The owner is recognised by object identity, so `person` and `viewer` must be the
 * world's own records.
 */
export function voiceBioOf(world: World, person: Person, viewer: Person) {
  const bio = voiceBios(world).get(person.id);
  return bio && (person === viewer || !isSilenced(world, bio.url)) ? bio : null;
}

const SKINS = ['#F1C27D', '#E0AC69', '#C68642', '#8D5524'];
const HAIR = ['#1A1A1A', '#1A1A1A', '#4A3728', '#6F4E37'];

/** The cartoon avatars that people have designed. People of the demo world begin with one. */
const cartoonAvatars = worldState(
  (world) =>
    new Map(
      [...world.people.values()]
        .filter(({ onboardedAt }) => onboardedAt !== null)
        .map(({ id, username, gender }): [string, Record<string, unknown>] => {
          const { next, pick } = world.random(`cartoon:${username}`);
          const look = drawAvatarConfig(next, gender === 'female' ? 'woman' : 'man');
          // The two colours come after the spread and therefore replace any face or hair colour in
          // the drawn look.
          return [id, { ...look, faceColor: pick(SKINS), hairColor: pick(HAIR) }];
        }),
    ),
);
/** When users last changed their country. */
const countryChanges = worldState(() => new Map<string, number>());

/**
 * `at` is in milliseconds. A profile holds at most one visit per visitor, because a new one
 * replaces the old.
 */
interface Visit {
  visitorId: string;
  at: number;
}

/** Visitors of profiles. People of the demo world begin with some. */
const visits = worldState((world) => {
  const random = world.random('visits');
  const everybody = [...world.people.values()].filter((person) => person.onboardedAt !== null);
  // Only the first 60 people get visitors; everybody else has no entry, which is why readers fall
  // back to an empty list. The times reach back six days at most, so all of them start inside the
  // seven days that are shown.
  return new Map(
    everybody.slice(0, 60).map((person): [string, Visit[]] => [
      person.id,
      random
        .shuffled(everybody.filter((other) => other !== person))
        .slice(0, random.int(2, 9))
        .map((other) => ({ visitorId: other.id, at: world.now() - random.int(1, 6 * 24 * 60) * 60_000 })),
    ]),
  );
});

/**
 * Leaves out visitors who no longer exist, who are apart from the user, or whose visit is too old.
 * The filter makes a new array, so a caller may sort it without disturbing the stored order.
 */
export const visitorsOf = (world: World, user: Person): Visit[] =>
  (visits(world).get(user.id) ?? []).filter(({ visitorId, at }) => {
    const visitor = world.people.get(visitorId);
    return !!visitor && !areApart(user, visitor) && at > world.now() - VISITS_SHOWN_MS;
  });

function setCountry(world: World, user: Person, country: string) {
  // Saving the same country again is no change: it neither fails during the pause nor starts a new
  // one.
  if (country === user.country) return;
  // Somebody who never changed their country counts from 0, so the first change is free. With a
  // change 12.5 days ago, 17.5 of the 30 days are left, and the refusal rounds that up to 18.
  const nextAllowed = (countryChanges(world).get(user.id) ?? 0) + COUNTRY_PAUSE_DAYS * DAY_MS;
  if (nextAllowed > world.now()) {
    throw refuse(409, 'COUNTRY_CHANGE_COOLDOWN', 'You changed your country a short while ago.', {
      nextAllowedDate: new Date(nextAllowed).toISOString(),
      daysRemaining: Math.ceil((nextAllowed - world.now()) / DAY_MS),
    });
  }
  if (!/^[A-Z]{2}$/.test(country)) throw refuse(400, 'INVALID_INPUT', 'Choose a country.');
  // Recorded only after the code has passed the check, so a rejected value doesn't start the
  // pause.
  countryChanges(world).set(user.id, world.now());
  user.country = country;
}

const NEEDS_RANK = 'A title of your own needs VIP 1 or SVIP 1.';

/** "#ffcc00", or "" for none. */
function colourIn(value: unknown): string {
  const colour = text(value);
  // An empty value skips the pattern and means "none". Otherwise a `#` and three to eight hex
  // digits are required, in either case.
  if (colour && !/^#[0-9a-f]{3,8}$/i.test(colour)) throw refuse(400, 'INVALID_INPUT', 'Choose a colour.');
  return colour;
}

/** Reads and checks the whole body before anything is changed. */
function changesIn(world: World, user: Person, body: Record<string, unknown>): Partial<Person> {
  // Only fields present in the body end up here. `in` tells a field that was left out, and so
  // stays as it is, from one that was sent empty.
  const changes: Partial<Person> = {};
  if ('displayName' in body) changes.displayName = displayNameIn(body.displayName);
  if ('bio' in body) changes.bio = legible(body.bio) && requiredText(body.bio, 'Bio', 200);
  if ('avatarUrl' in body) {
    const path = ownPicture(body.avatarUrl, user.avatarUrl);
    // Clients send the still of an animated picture along with other changes. That must
    // not remove the animation.
    if (path !== user.avatarUrl) Object.assign(changes, { avatarUrl: path, avatarAnimatedUrl: null });
  }
  if ('language' in body) changes.language = requiredText(body.language, 'A language', 10);
  if ('isAnonymous' in body) {
    changes.isAnonymous = flag(body.isAnonymous);
    // The perk is needed only for switching anonymity on, so somebody whose rank has ended can
    // still switch it off.
    if (changes.isAnonymous) requirePerk(user, RANK_PERKS.isAnonymous);
  }
  // Can only be set: sending false changes nothing.
  if (flag(body.welcomeModalShown)) changes.welcomeModalShown = true;
  if ('defaultAvatarKey' in body) {
    const key = text(body.defaultAvatarKey);
    if (!isDefaultAvatarKey(key)) throw refuse(400, 'INVALID_PROFILE', 'Choose one of the pictures.');
    // Runs after `avatarUrl`, so the default picture wins if a body holds both. It also removes
    // the animation.
    Object.assign(changes, { avatarUrl: defaultAvatar(key), avatarAnimatedUrl: null });
  }
  if ('gender' in body) {
    if (body.gender !== 'female' && body.gender !== 'male' && body.gender !== 'secret')
      throw refuse(400, 'INVALID_PROFILE', 'Please select your gender.');
    changes.gender = body.gender;
  }
  if ('dateOfBirth' in body) changes.dateOfBirth = dateOfBirthIn(body.dateOfBirth, world.now());
  return changes;
}

/** Changes the user's looks, and updates everybody who sees them. */
function applyChanges(world: World, user: Person, changes: Partial<Person>) {
  changeLooks(world, user, changes);
  return {};
}

export const routes = [
  patch('/users/me', ({ world, user, body }) => {
    // Must come before `setCountry`, which writes at once: a bad field then throws while the
    // country is still untouched.
    const changes = changesIn(world, user, body);
    if ('country' in body) setCountry(world, user, text(body.country));
    // A body without `isAnonymous` counts as unchanged and takes the plain path. A real switch is
    // refused during a game; otherwise `becomeAnother` receives the saving as a callback.
    const { isAnonymous = user.isAnonymous } = changes;
    if (isAnonymous === user.isAnonymous) applyChanges(world, user, changes);
    else if (activeTableOf(world, user.id))
      throw refuse(409, 'IN_ACTIVE_MATCH', 'Finish your game first: the others know who plays.');
    else becomeAnother(world, user, () => applyChanges(world, user, changes));
    return { ...profileOf(world, user, user), ...ownFieldsOf(user) };
  }),

  put('/users/me/country', ({ world, user, body }) => {
    setCountry(world, user, text(body.country));
    return {};
  }),

  put('/users/me/privacy', ({ user, body }) => {
    for (const what of ['hideLastSeen', 'hideCountry'] as const) {
      if (!(what in body)) continue;
      // Switching this off is always allowed, even if the rank has ended.
      if (flag(body[what])) requirePerk(user, RANK_PERKS[what]);
      user[what] = flag(body[what]);
    }
    return {};
  }),

  put('/users/me/custom-title', ({ world, user, body }) => {
    // The title is replaced as a whole below, so the nickname colour, which has its own route,
    // must be carried over.
    const nicknameColor = user.customTitle?.nicknameColor;
    const [color1, color2, effect] = [colourIn(body.color1), colourIn(body.color2), text(body.effect)];
    // Without perks the limit is 0 letters: any text is refused, but an empty one passes, so a
    // title can be cleared after the rank has ended.
    const { customTitleLetters: letters = 0, customTitleEffect: strongest } = perksOf(user).perks ?? {};
    const words = text(body.text);
    if (words.length > letters)
      throw refuse(403, 'TIER_REQUIRED', letters ? `Your title may have ${letters} letters.` : NEEDS_RANK);
    // An empty effect is checked as `none` but saved as the empty string.
    if (!titleEffectsUpTo(strongest).includes(effect || 'none'))
      throw refuse(403, 'TIER_REQUIRED', 'Your rank does not bring this effect.');
    const title = { text: words, color1, color2, effect, nicknameColor };
    return applyChanges(world, user, { customTitle: title });
  }),

  put('/users/me/custom-frame', ({ world, user, body }) => {
    const frameId = text(body.frameId);
    // Longer text is cut to 12 characters, not refused.
    const name = text(body.text).slice(0, 12);
    if (frameId && !mayEngrave(user, frameId))
      throw refuse(403, 'TIER_REQUIRED', `This frame needs ${isSvipFrame(frameId) ? 'SVIP 5' : 'VIP 3'}.`);
    user.customFrame = frameId ? { frameId, ...(name && { text: name }) } : null;
    // Whoever saves the frame wants to wear it.
    if (frameId) equip(world, user, 'frame', `custom:${frameId}`);
    else takeOffEnded(world, user);
    return {};
  }),

  put('/users/me/name-color', ({ world, user, body }) => {
    const nicknameColor = colourIn(body.color) || null;
    if (nicknameColor) requirePerk(user, RANK_PERKS.colorNickname);
    // The order of the spread matters: the empty text only fills in when there is no title yet, an
    // existing title keeps its words and effect, and the new colour comes last to win.
    return applyChanges(world, user, { customTitle: { text: '', ...user.customTitle, nicknameColor } });
  }),

  put('/users/me/avatar-stage', ({ world, user, body }) => {
    const { parts } = body;
    if (!parts || typeof parts !== 'object' || JSON.stringify(parts).length > MAX_AVATAR_JSON_LENGTH)
      throw refuse(400, 'INVALID_INPUT', 'Choose the parts first.');
    cartoonAvatars(world).set(user.id, parts as Record<string, unknown>);
    return {};
  }),

  get('/users/:id/avatar-stage', ({ world, user, params }) => {
    refuseAnonymous(personById(world, params.id), user);
    // Somebody without a cartoon avatar gets an answer with the id and no `stage`, not an error.
    const parts = cartoonAvatars(world).get(params.id);
    return { userId: params.id, ...(parts && { stage: { parts } }) };
  }),

  post('/users/me/avatar-animated', ({ world, user, body }) => {
    requirePerk(user, RANK_PERKS.animatedAvatar);
    // Both files are kept before the looks change, so a rejected poster leaves the profile as it
    // was.
    const avatarAnimatedUrl = keepUpload(world, body.animation, ['image', 'video']);
    const avatarPosterUrl = keepUpload(world, body.poster, ['image']);
    // The poster becomes the ordinary picture. When a client later sends that same address back,
    // `changesIn` sees no change and leaves the animation alone.
    applyChanges(world, user, { avatarUrl: avatarPosterUrl, avatarAnimatedUrl });
    return { avatarUrl: avatarPosterUrl, avatarMode: 'animated', avatarAnimatedUrl, avatarPosterUrl };
  }),

  put('/users/me/voice-bio', ({ world, user, body }) => {
    const url = keepUpload(world, body.audio, ['audio']);
    const size = uploads(world).get(url.split('/').at(-1) ?? '')?.data.length ?? 0;
    // Estimated from the stored size and held between 1 and 15 seconds: 30,000 bytes give 7.5,
    // rounded to 8; 100,000 give 25, cut to 15; an empty file gives 1.
    const bio = { url, durationSec: Math.max(1, Math.min(15, Math.round(size / VOICE_BYTES_PER_SECOND))) };
    // Reports are matched by address, so those against an earlier greeting at another address
    // don't count against this one.
    voiceBios(world).set(user.id, bio);
    return bio;
  }),

  del('/users/me/voice-bio', ({ world, user }) => {
    voiceBios(world).delete(user.id);
    return {};
  }),

  post('/users/:id/voice-bio/report', ({ world, user, params, body }) => {
    const reason = requiredText(body.reason, 'A reason');
    const bio = voiceBios(world).get(params.id);
    if (!bio) throw refuse(404, 'NOT_FOUND', 'This greeting is gone.');
    // Compared with the state after the report, so the owner is warned only by the report that
    // crosses the limit: the third person triggers the notice, a fourth doesn't.
    const wasHidden = isSilenced(world, bio.url);
    report(world, user, { targetType: 'voice_bio', targetId: params.id, reason, words: bio.url });
    const hidden = isSilenced(world, bio.url);
    if (hidden && !wasHidden)
      notify(world, params.id, {
        category: 'warning',
        title: 'Your voice greeting is hidden',
        body: 'Several people have reported it. Our moderators will listen to it.',
        deepLink: 'tavrio://profile',
      });
    return { hidden };
  }),

  post('/users/:id/visit', ({ world, user, params }) => {
    const person = personById(world, params.id);
    const { id } = person;
    // Dropping the visitor's earlier entry makes a repeated visit move to the front instead of
    // appearing twice.
    const others = (visits(world).get(id) ?? []).filter(({ visitorId }) => visitorId !== user.id);
    // Visits to oneself, by anonymous users or between people who are apart are not recorded, yet
    // the answer is the same empty object.
    if (id !== user.id && !user.isAnonymous && !areApart(person, user))
      visits(world).set(id, [{ visitorId: user.id, at: world.now() }, ...others]);
    return {};
  }),

  get('/users/me/visitors', ({ world, user }) => ({
    visitors: visitorsOf(world, user)
      .sort((a, b) => b.at - a.at)
      .map(({ visitorId, at }) => {
        const { id, username, displayName, avatarUrl, avatarFrame } = personById(world, visitorId);
        const visitor = { userId: id, username, displayName, avatarUrl, avatarFrame };
        return { user: visitor, visitedAt: new Date(at).toISOString() };
      }),
  })),
];
