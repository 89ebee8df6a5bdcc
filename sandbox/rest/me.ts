// The signed-in user's account: first steps, linked addresses, devices, friends, and deleting it.
import type { OnboardingRecord, TrustedDeviceRecord } from '@/shared/wire/account';
import { displayNameIn, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, open, post } from '../http/route';
import { deleteAccount } from '../world/accounts';
import { keepClientError } from '../world/client-errors';
import { sendCode, useCode } from '../world/codes';
import { pushTokens, trustedDevices } from '../world/devices';
import { tryCode } from '../world/invites';
import { hashPassword, passwordMatches } from '../world/passwords';
import {
  defaultAvatar,
  findPerson,
  identityOf,
  isDefaultAvatarKey,
  isOnline,
  normalPhone,
  ownFieldsOf,
  profileOf,
  seenRoomOf,
} from '../world/people';
import type { Person } from '../world/records';
import { pay } from '../world/wallets';
import { dressIn } from '../world/wardrobe';
import { worldState } from '../world/world';
import { dateOfBirthIn, emailIn, newPasswordIn } from './auth';

/** By user: the screen that is open. */
const activeViews = worldState(() => new Map<string, string | null>());

/**
 * Paid once for each account, when its last onboarding step is done.
 */
const WELCOME_GOLD = 200;

/**
 * All checks come before the first assignment, so a refused request leaves the profile as it was.
 * Clearing `owes.profile` at the end also settles the interests step, which reads the same flag.
 */
function settleProfile(user: Person, body: Record<string, unknown>) {
  const gender = text(body.gender);
  const displayName = displayNameIn(body.displayName);
  if (gender !== 'female' && gender !== 'male')
    throw refuse(400, 'INVALID_PROFILE', 'Please select your gender.');
  const avatarKey = text(body.defaultAvatarKey);
  if (avatarKey && !isDefaultAvatarKey(avatarKey))
    throw refuse(400, 'INVALID_PROFILE', 'Choose one of the pictures.');
  user.gender = gender;
  user.displayName = displayName;
  // A chosen picture wins, then the one the user already has, then a default by gender: 'female'
  // gives `avatar-f1`, 'male' gives `avatar-m1`.
  user.avatarUrl = avatarKey
    ? defaultAvatar(avatarKey)
    : (user.avatarUrl ?? defaultAvatar(`avatar-${gender[0]}1`));
  user.owes.profile = false;
}

export const routes = [
  get('/me', ({ world, user }) => ({ ...profileOf(world, user, user), ...ownFieldsOf(user) })),

  get(
    '/me/onboarding',
    ({ user }): OnboardingRecord => ({
      needsLanguage: user.owes.language,
      needsDateOfBirth: user.owes.dateOfBirth,
      needsProfile: user.owes.profile,
      needsInterests: user.owes.profile,
      language: user.language,
      gender: user.gender === 'secret' ? null : user.gender,
      displayName: user.owes.profile ? '' : user.displayName,
      avatarUrl: user.avatarUrl,
      ...(user.dateOfBirth && { dateOfBirth: user.dateOfBirth }),
    }),
  ),

  post('/me/onboarding/complete', ({ world, user, body, deviceId }) => {
    // The steps may come in separate requests or together, so a step is handled if its key is
    // present. A key with an empty value still goes through the check and is refused.
    if ('language' in body) {
      const language = text(body.language);
      // Accepts 'en', 'pt-BR' or 'zh-Hant', but not 'EN' or 'en_US'.
      if (!/^[a-z]{2,3}(?:-[A-Za-z]{2,4})?$/.test(language))
        throw refuse(400, 'INVALID_LANGUAGE', 'Choose a language.');
      user.language = language;
      user.owes.language = false;
    }
    if ('dateOfBirth' in body) {
      user.dateOfBirth = dateOfBirthIn(body.dateOfBirth, world.now());
      user.owes.dateOfBirth = false;
    }
    let referralError: string | undefined;
    if ('displayName' in body || 'gender' in body) {
      settleProfile(user, body);
      const code = text(body.referralCode);
      // A refused code is reported in the answer and not thrown, so it can't stop the onboarding.
      // Someone who already has an inviter doesn't get to try another.
      if (code && !user.invitedBy) referralError = tryCode(world, user, code, deviceId)?.message;
    }
    // Read after the steps above, so the request that settles the last open one also completes the
    // onboarding. `onboardedAt` keeps later calls from paying the welcome gold again.
    const { language, dateOfBirth, profile } = user.owes;
    if (!language && !dateOfBirth && !profile && user.onboardedAt === null) {
      user.onboardedAt = world.now();
      // A frame the user already wears is not replaced.
      if (!user.avatarFrame) dressIn(world, user, 'frame', 'new_joiner_frame');
      pay(world, user.id, 'goldCoins', WELCOME_GOLD, 'trial_reward');
    }
    return referralError ? { referralError } : {};
  }),

  post('/me/link/email/send-otp', ({ world, user, body }) => {
    const email = emailIn(body.email);
    // `person !== user` leaves the user's own address to the next check, which has a more fitting
    // message.
    if (findPerson(world, (person) => person.email === email && person !== user)) {
      throw refuse(409, 'EMAIL_TAKEN', 'This email belongs to another account.');
    }
    if (user.email === email)
      throw refuse(409, 'ALREADY_LINKED', 'This email is already linked to your account.');
    // The code is sent for the purpose 'link', and `useCode` has to name the same purpose and
    // address when it is entered.
    sendCode(world, 'link', email);
    return {};
  }),

  post('/me/link/email', ({ world, user, body }) => {
    const email = emailIn(body.email);
    // An account that signs in through another service sets its first password here.
    const isFirst = user.passwordHash === null;
    const password = isFirst ? newPasswordIn(body.password) : String(body.password ?? '');
    // Checked before the code is used, so a mistyped password ends the request while the code is
    // still untouched.
    if (!isFirst && !passwordMatches(password, user.passwordHash)) {
      throw refuse(403, 'INVALID_CREDENTIALS', 'The password is not correct.');
    }
    useCode(world, 'link', email, requiredText(body.otp, 'The verification code'));
    // Checked again, because another account may have taken the address since the code was sent.
    if (findPerson(world, (person) => person.email === email && person !== user)) {
      throw refuse(409, 'EMAIL_TAKEN', 'This email belongs to another account.');
    }
    user.email = email;
    if (isFirst) user.passwordHash = hashPassword(password);
    return {};
  }),

  post('/me/link/phone', ({ world, user, body }) => {
    // Brought to its normal form first, since the comparison with other accounts needs the same
    // spelling. The pattern then asks for a plus sign and 8 to 15 digits.
    const phone = normalPhone(requiredText(body.phone, 'Phone number', 30));
    if (!/^\+\d{8,15}$/.test(phone)) throw refuse(400, 'INVALID_PHONE', 'Enter a valid phone number.');
    if (findPerson(world, (person) => person.phone === phone && person !== user)) {
      throw refuse(409, 'ALREADY_LINKED', 'This phone number belongs to another account.');
    }
    user.phone = phone;
    return {};
  }),

  get('/me/trusted-devices', ({ world, user, deviceId }): TrustedDeviceRecord[] =>
    [...trustedDevices(world).values()]
      .filter((device) => device.userId === user.id)
      .sort((a, b) => b.lastUsedAt - a.lastUsedAt)
      .map((device) => ({
        id: device.id,
        deviceId: device.deviceId,
        label: device.label,
        isCurrent: device.deviceId === deviceId,
        createdAt: new Date(device.createdAt).toISOString(),
        lastUsedAt: new Date(device.lastUsedAt).toISOString(),
      })),
  ),

  del('/me/trusted-devices/:id', ({ world, user, params }) => {
    const device = trustedDevices(world).get(params.id);
    // A device of another user gets the same answer as an unknown id, so the call doesn't reveal
    // which ids exist.
    if (device?.userId !== user.id) throw refuse(404, 'NOT_FOUND', 'This device is no longer on the list.');
    trustedDevices(world).delete(device.id);
  }),

  get('/me/friends', ({ world, user }) =>
    [...user.friends]
      .flatMap((id) => world.people.get(id) ?? [])
      .map((friend) => {
        // `seenRoomOf` is asked on behalf of this user. If it yields no room, the friend shows as
        // plainly online or offline, and `roomId` is null.
        const room = seenRoomOf(world, friend, user);
        return {
          ...identityOf(world, friend),
          status: room ? 'in-room' : isOnline(world, friend) ? 'online' : 'offline',
          roomId: room?.id ?? null,
        };
      }),
  ),

  del('/users/me', ({ world, user }) => deleteAccount(world, user)),

  post('/me/push-token', ({ world, user, body }) => {
    // The token is the key, so a phone has one owner: when another user registers the same token,
    // it moves to them. One user may hold several tokens.
    pushTokens(world).set(requiredText(body.token, 'The push token', 4096), user.id);
  }),

  del('/me/push-token', ({ world, user, body }) => {
    const token = text(body.token);
    // If the phone has since passed to another user, a late removal by the former one must not end
    // the new owner's notifications.
    if (pushTokens(world).get(token) === user.id) pushTokens(world).delete(token);
  }),

  post('/me/view-state', ({ world, user, body }) => {
    // An empty or missing view is kept as null, meaning that no screen is open.
    activeViews(world).set(user.id, text(body.view) || null);
  }),

  open.post('/client-errors', ({ world, user, body }) => {
    // The user's id comes after the spread, so an id in the body can't replace it. It is null when
    // nobody is signed in.
    keepClientError(world, { ...body, userId: user?.id ?? null });
  }),
];
