// One-time codes sent by e-mail. The mails stay in the world's outbox for tests and developers to read.
import { randomInt } from 'node:crypto';
import { refuse } from '../http/refusal';
import { type World, worldState } from './world';

const COOLDOWN_MS = 60_000;
const VALID_MS = 10 * 60_000;
const MAX_TRIES = 5;

export type CodePurpose = 'register' | 'reset' | 'link';

const SUBJECTS: Record<CodePurpose, string> = {
  register: 'Your Tavrio sign-up code',
  reset: 'Your Tavrio password reset code',
  link: 'Confirm your e-mail address',
};

interface SentCode {
  code: string;
  sentAt: number;
  triesLeft: number;
}

const sentCodes = worldState(() => new Map<string, SentCode>());

/**
 * Sends a code. For an address without an account, pass `isReal` false: nothing is sent, but the waiting time
 * applies, too. Otherwise callers could find out who has an account.
 */
export function sendCode(world: World, purpose: CodePurpose, email: string, isReal = true): void {
  const key = `${purpose}:${email}`;
  const now = world.now();
  const last = sentCodes(world).get(key);
  const wait = last ? Math.ceil((last.sentAt + COOLDOWN_MS - now) / 1000) : 0;
  if (wait > 0) {
    throw refuse(429, 'OTP_COOLDOWN', `Please wait ${wait} seconds before requesting another code.`);
  }
  const code = String(randomInt(100_000, 1_000_000));
  sentCodes(world).set(key, { code, sentAt: now, triesLeft: MAX_TRIES });
  if (!isReal) return;
  const subject = SUBJECTS[purpose];
  world.mails.push({
    to: email,
    subject,
    text: `Your code is ${code}. It is valid for 10 minutes.`,
    code,
    sentAt: now,
  });
}

/** Throws if the code is wrong, expired or tried too often. A right one works once. */
export function useCode(world: World, purpose: CodePurpose, email: string, given: string): void {
  const key = `${purpose}:${email}`;
  const sent = sentCodes(world).get(key);
  if (!sent || sent.sentAt + VALID_MS < world.now()) {
    throw refuse(400, 'OTP_EXPIRED', 'This code has expired. Request a new one.');
  }
  if (sent.triesLeft <= 0) throw refuse(429, 'TOO_MANY_ATTEMPTS', 'Too many wrong codes. Request a new one.');
  if (sent.code !== given) {
    sent.triesLeft -= 1;
    throw refuse(400, 'OTP_INVALID', 'The code is not correct. Please check it and try again.');
  }
  sentCodes(world).delete(key);
}
