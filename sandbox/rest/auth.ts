// Signing in, registering, refreshing and signing out.
import type { SessionRecord } from '@/shared/wire/account';
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, open } from '../http/route';
import { sendCode, useCode } from '../world/codes';
import { trustDevice } from '../world/devices';
import { hashPassword, passwordMatches } from '../world/passwords';
import { findAccount, findPerson, freeUsernames, isAdult, isDateOfBirth, newPerson } from '../world/people';
import type { Person } from '../world/records';
import { isRightTry } from '../world/wrong-tries';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const USERNAME = /^[a-zA-Z0-9_.]{3,20}$/;

export function emailIn(value: unknown): string {
  const email = requiredText(value, 'Email', 254).toLowerCase();
  if (!EMAIL.test(email)) throw refuse(400, 'INVALID_INPUT', 'Enter a valid email address.');
  return email;
}

export function newPasswordIn(value: unknown): string {
  const password = typeof value === 'string' ? value : '';
  if (password.length < 8) throw refuse(400, 'WEAK_PASSWORD', 'Password must be at least 8 characters.');
  return password;
}

export function dateOfBirthIn(value: unknown, now: number): string {
  const date = text(value);
  if (!isDateOfBirth(date, now)) throw refuse(400, 'INVALID_INPUT', 'Enter your date of birth.');
  if (!isAdult(date, now)) throw refuse(403, 'UNDER_AGE', 'You must be at least 18 years old to use Tavrio.');
  return date;
}

/** Signs a person in on the calling device. */
export function startSession({ world, deviceId, headers }: Call, person: Person): SessionRecord {
  if (person.banned) throw refuse(403, 'ACCOUNT_BANNED', person.banned.message);
  const device = trustDevice(world, person.id, deviceId, String(headers['user-agent'] ?? ''));
  return {
    userId: person.id,
    ...world.sessions.open(person.id, deviceId),
    ...(person.language ? { language: person.language } : {}),
    ...(person.phone && device ? { deviceToken: device.token } : {}),
  };
}

export const routes = [
  open.post('/auth/login', (call) => {
    const { world, body } = call;
    const identifier = requiredText(body.identifier, 'Email, phone or username');
    const person = findAccount(world, identifier);
    const password = typeof body.password === 'string' ? body.password : '';
    const isRight = () => passwordMatches(password, person?.passwordHash ?? '');
    if (!person || !isRightTry(world, `password ${person.id}`, isRight)) {
      throw refuse(401, 'INVALID_CREDENTIALS', 'Wrong email, phone, username or password.');
    }
    return startSession(call, person);
  }),

  open.post('/auth/send-register-otp', ({ world, body }) => {
    const email = emailIn(body.email);
    if (findPerson(world, (person) => person.email === email)) {
      throw refuse(409, 'EMAIL_TAKEN', 'This email already has an account. Log in instead.');
    }
    sendCode(world, 'register', email);
    return {};
  }),

  open.post('/auth/register', (call) => {
    const { world, body } = call;
    const email = emailIn(body.email);
    const username = requiredText(body.username, 'Username');
    const password = newPasswordIn(body.password);
    if (body.acceptedTerms !== true) {
      throw refuse(400, 'TERMS_NOT_ACCEPTED', 'Please accept the Terms of Service & Privacy Policy.');
    }
    if (!USERNAME.test(username)) {
      throw refuse(400, 'INVALID_NAME', 'A username has 3 to 20 letters, digits, dots or underscores.');
    }
    const dateOfBirth = dateOfBirthIn(body.dateOfBirth, world.now());
    if (findPerson(world, (person) => person.email === email)) {
      throw refuse(409, 'EMAIL_TAKEN', 'This email already has an account. Log in instead.');
    }
    if (findPerson(world, (person) => person.username.toLowerCase() === username.toLowerCase())) {
      throw refuse(409, 'USERNAME_TAKEN', 'This username is taken. Try one of these.', {
        suggestions: freeUsernames(world, username),
      });
    }
    useCode(world, 'register', email, requiredText(body.otp, 'The verification code'));
    const person = newPerson(world, {
      username,
      email,
      dateOfBirth,
      passwordHash: hashPassword(password),
      country: text(body.country).toUpperCase() || world.country,
      owes: { language: true, dateOfBirth: false, profile: true },
    });
    return startSession(call, person);
  }),

  open.post('/auth/refresh', ({ world, body }) => {
    const refreshed = world.sessions.refresh(requiredText(body.refreshToken, 'The refresh token'));
    if (refreshed === 'used')
      throw refuse(401, 'REFRESH_REUSE_DETECTED', 'This session was renewed elsewhere.');
    if (refreshed === 'unknown') throw refuse(401, 'INVALID_REFRESH_TOKEN', 'Please log in again.');
    const person = world.people.get(refreshed.userId);
    if (!person) throw refuse(401, 'USER_NOT_FOUND', 'This account no longer exists.');
    if (person.banned) throw refuse(403, 'ACCOUNT_BANNED', person.banned.message);
    return person.language ? { ...refreshed, language: person.language } : refreshed;
  }),

  open.post('/auth/logout', ({ world, body }) => {
    world.sessions.close(text(body.refreshToken));
  }),

  open.get('/geo/country', ({ world }) => ({ country: world.country })),
];
