/** @jest-environment node */
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { deleteAccount } from '../world/accounts';
import { newPerson } from '../world/people';

/**
 * The tests share one sandbox. Those that would disturb others pass a world name of their own,
 * such as 'farewell' or 'looks'.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

// The order of the steps matters: the session and the socket must exist before the reset, because
// the test then checks that the reset ends both. The second half needs the device token that the
// first half returns.
it('resets a password by phone number with a mailed code, and later without one on the same device', async () => {
  const phone = { phone: '98765 01234' };
  const device = caller(sandbox, 'main', { 'x-device-id': 'android_1' });
  const ravi = await signedIn(sandbox, 'ravi');
  const socket = await ravi.socket('/ws/me');
  const start = await device.call('POST', '/auth/phone/reset/start', phone);
  expect(start.body).toEqual({ method: 'email', maskedEmail: 'ra***@example.com' });

  const [mail] = (await device.call('GET', '/sandbox/mails?to=ravi@example.com')).body;
  const password = { newPassword: 'a new secret', confirmPassword: 'a new secret' };
  // The wrong code is tried first, so the success that follows also shows that one wrong attempt
  // doesn't use up the mailed code.
  const verify = (otp: string) =>
    device.call('POST', '/auth/phone/reset/verify', { ...phone, otp, ...password });
  expect((await verify('000000')).body.code).toBe('OTP_INVALID');
  const verified = await verify(mail.code);
  // The number was sent as '98765 01234'. The server drops the space and adds the country code,
  // which gives +919876501234.
  expect(verified.body.session).toMatchObject({ userId: ravi.userId, phone: '+919876501234' });
  expect((await ravi.call('GET', '/me')).status).toBe(401);
  expect((await socket.closed).code).toBe(4401);

  const { deviceToken } = verified.body;
  const trusted = await device.call('POST', '/auth/phone/reset/start', { ...phone, deviceToken });
  expect(trusted.body).toEqual({ method: 'trusted' });
  const again = { ...phone, newPassword: 'tavrio-demo', confirmPassword: 'tavrio-demo' };
  // A made-up token is refused before the real one is sent. The success afterwards shows that the
  // refusal didn't cost the device its own token.
  const refused = await device.call('POST', '/auth/phone/reset/trusted', {
    ...again,
    deviceToken: 'guessed',
  });
  expect(refused.body.code).toBe('INVALID_RESET_TOKEN');
  expect((await device.call('POST', '/auth/phone/reset/trusted', { ...again, deviceToken })).status).toBe(
    200,
  );
  await signedIn(sandbox, 'ravi');
});

it('completes the first steps of a new account one by one, and refuses minors', async () => {
  const kabir = await signedIn(sandbox, 'kabir');
  const complete = (step: object) => kabir.call('POST', '/me/onboarding/complete', step);
  await complete({ language: 'hi' });
  // The first of January keeps this person a minor on whatever day the test runs. In 2025 it gives
  // 2008-01-01, which is 17 years old all through that year.
  const minor = await complete({ dateOfBirth: `${new Date().getFullYear() - 17}-01-01` });
  expect([minor.status, minor.body.code]).toEqual([403, 'UNDER_AGE']);
  // A leap day, so the check has to accept 29 February in years that have one.
  await complete({ dateOfBirth: '2000-02-29' });
  const profile = {
    gender: 'male',
    displayName: 'Kabir',
    defaultAvatarKey: 'avatar-m2',
    referralCode: 'NOSUCH',
  };
  // An unknown invite code is only reported. The profile is saved all the same, as needsProfile:
  // false shows below.
  expect((await complete(profile)).body).toEqual({ referralError: 'Nobody has this invite code.' });

  const { body } = await kabir.call('GET', '/me/onboarding');
  expect(body).toEqual({
    needsLanguage: false,
    needsDateOfBirth: false,
    dateOfBirth: '2000-02-29',
    needsProfile: false,
    needsInterests: false,
    language: 'hi',
    gender: 'male',
    displayName: 'Kabir',
    avatarUrl: `${sandbox.url}/m/public/media/defaults/avatar-m2.png`,
  });
});

it('never redirects a Google sign-in to another website, and gives a code that works once', async () => {
  const { call } = caller(sandbox);
  const start = (address: string) =>
    call('GET', `/auth/google/start?as=meera@example.com&redirect_uri=${encodeURIComponent(address)}`);
  expect((await start('https://example.org/')).status).toBe(400);
  const redirect = await start('http://localhost:8081/oauth-callback');
  const code = new URL(redirect.headers.get('location') ?? '').searchParams.get('code');
  // Both calls send the same code. The first one trades it for Meera's session, and the second one
  // must get 401.
  const exchange = () => call('POST', '/auth/google/exchange', { code });
  expect((await exchange()).body.userId).toBe((await signedIn(sandbox, 'meera')).userId);
  expect((await exchange()).status).toBe(401);
});

it('removes a deleted account everywhere, and hands its groups and its family to another member', async () => {
  const [asha, ananya, arjun] = await Promise.all([
    signedIn(sandbox, 'asha', 'farewell'),
    signedIn(sandbox, 'ananya_b', 'farewell'),
    signedIn(sandbox, 'arjun.reddy', 'farewell'),
  ]);
  const lounge = (await asha.call('GET', '/rooms/mine')).body.room._id;
  const group = { name: 'Trio', memberIds: [asha.userId, ananya.userId] };
  const { _id: groupId } = (await arjun.call('POST', '/groups', group)).body;
  await arjun.call('POST', `/users/${asha.userId}/visit`);
  expect((await arjun.call('POST', '/games/ludo/create', { roomId: lounge })).status).toBe(200);
  // The ban comes after the game was created, so that Arjun is in the room's games and in its list
  // of banned users when his account goes.
  await asha.call('POST', `/rooms/${lounge}/ban`, { targetUserId: arjun.userId });
  const { agencyId } = (await arjun.call('POST', '/users/batch', { ids: [arjun.userId] })).body[0];
  // A successful request has no error code, so it is shown as 'asked'. The same call can then be
  // compared before and after the deletion.
  const propose = async () =>
    (await ananya.call('POST', '/cp/requests', { targetId: asha.userId })).body.code ?? 'asked';
  // Ananya and Arjun are a couple ("CP").
  expect(await propose()).toBe('ALREADY_CP');

  // Everything that mentions Arjun has to be set up above this line: the group, the visit, the
  // game, the ban and the couple.
  await arjun.call('DELETE', '/users/me');
  expect(await propose()).toBe('asked');
  expect((await asha.call('GET', `/agencies/${agencyId}`)).status).toBe(404);
  expect((await asha.call('GET', `/groups/${groupId}`)).body.ownerId).toBe(asha.userId);
  for (const path of [
    '/users/me/visitors',
    `/rooms/${lounge}/banned`,
    `/rooms/${lounge}/games`,
    '/clans/my',
  ]) {
    // The status is compared as well, because an error answer wouldn't contain the ID either and
    // would pass unnoticed.
    const { status, body } = await asha.call('GET', path);
    expect([status, JSON.stringify(body).includes(arjun.userId)]).toEqual([200, false]);
  }

  // With Arjun and now Asha gone, the family has to pass to Ananya instead of ending or keeping a
  // leader who no longer exists.
  await asha.call('DELETE', '/users/me');
  expect((await ananya.call('GET', '/clans/my')).body).toMatchObject({
    clanRole: 'leader',
    clan: { leaderId: ananya.userId },
  });
});

it('never reuses the ids of a deleted account, even for the same user name', () => {
  const world = sandbox.world('names');
  // Two people are needed to catch IDs that are made from a count. If the first of two is deleted,
  // one remains, and a count would give the next person number 2 again, which the other one still
  // has.
  const [zed, last] = ['zed', 'last'].map((username) => newPerson(world, { username }));
  deleteAccount(world, zed!);
  const next = newPerson(world, { username: 'zed' });
  expect([zed!.id, last!.id]).not.toContain(next.id);
  expect([zed!.displayId, last!.displayId]).not.toContain(next.displayId);
});

it('refuses invisible and reserved names, and pictures from other hosts', async () => {
  const ravi = await signedIn(sandbox, 'ravi', 'looks');
  const change = (looks: object) => ravi.call('PATCH', '/users/me', looks);
  // The first three consist of characters that show nothing: zero-width ones, a Hangul filler, and
  // a blank Braille pattern with a space.
  for (const displayName of ['\u200b\u200d', '\u3164', '\u2800 ', 'Anonymous', 'System'])
    expect((await change({ displayName })).status).toBe(400);
  // The family emoji is held together by zero-width joiners, so the server can't simply refuse
  // names with the characters from the list above.
  for (const name of ['रवि', 'ரவி', 'علي', '👨‍👩‍👧', '77'])
    expect((await change({ displayName: name })).body.displayName).toBe(name);
  // The right-to-left override would make this name read "alice" on screen. It is removed, and the
  // rest is kept.
  expect((await change({ displayName: '\u202eecila' })).body.displayName).toBe('ecila');

  const own = `${sandbox.url}/cdn/avatars/new.webp`;
  expect((await change({ avatarUrl: own })).body.avatarUrl).toBe(own);
  // The second address is a path of the sandbox's own, but with 1,005 characters it is too long.
  for (const avatarUrl of ['http://other.example/a.png', `/cdn/${'a'.repeat(1_000)}`])
    expect((await change({ avatarUrl })).body.code).toBe('INVALID_PICTURE');
});

it('checks no more passwords for ten minutes after ten wrong ones', async () => {
  const { call } = caller(sandbox, 'guessed');
  const signIn = (password: string) =>
    call('POST', '/auth/login', { identifier: 'ravi@example.com', password });
  // The guesses are sent one after another, so that each has been counted before the next one
  // arrives.
  for (let i = 0; i < 10; i++) expect((await signIn(`guess ${i}`)).status).toBe(401);
  // Even the right password gets 429 now, so a guesser can't learn from the answer that he has
  // found it.
  expect((await signIn('tavrio-demo')).status).toBe(429);
  // Moves the sandbox's clock by 600,000 ms, which is ten minutes, so the test needn't wait.
  await call('POST', '/sandbox/clock', { advanceMs: 600_000 });
  expect((await signIn('tavrio-demo')).status).toBe(200);
});
