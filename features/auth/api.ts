import { ApiError, apiFetch, apiPath } from '@/lib/api/client';
import { doOnce } from '@/lib/api/deeds';
import { del, post, postOnce, tell } from '@/lib/api/methods';
import { isOutcomeUnknown } from '@/lib/api/server-error';
import { getDeviceId } from '@/lib/device-id';
import { cooldownSeconds } from '@/lib/time/cooldown';
import type { OnboardingRecord, SessionRecord, TrustedDeviceRecord } from '@/shared/wire/account';

/**
 * A POST by a signed-out user: it sends no token, and a 401 is an ordinary refusal. It needs no idempotency
 * key, because repeating it is harmless.
 */
const postSignedOut = <T = void>(path: string, body: unknown, timeoutMs?: number): Promise<T> =>
  apiFetch<T>(path, { method: 'POST', body, timeoutMs, key: false, unauthenticated: true });

/** The server responds only after it has sent the e-mail. */
const MAIL_TIMEOUT_MS = 45_000;

/** Recipients for whom the response to the last request for a code was lost. */
const lostCodeRequests = new Set<string>();

/**
 * Waits for a request that mails a code. If its response was lost, and the next request is refused because it comes
 * too soon, the first code has been sent: then this returns undefined instead of rejecting.
 */
async function mailed<Answer>(to: string, request: Promise<Answer>): Promise<Answer | undefined> {
  try {
    const answer = await request;
    lostCodeRequests.delete(to);
    return answer;
  } catch (error) {
    const isNotSent = error instanceof ApiError && error.code === 'EMAIL_DELIVERY_FAILED';
    if (isOutcomeUnknown(error) && !isNotSent) lostCodeRequests.add(to);
    else if (lostCodeRequests.delete(to) && cooldownSeconds(error) !== undefined) return undefined;
    throw error;
  }
}

export const login = (identifier: string, password: string) =>
  postSignedOut<SessionRecord>('/auth/login', { identifier, password });

/** Errors that may mean that an earlier request has already succeeded, so signing in is worth a try. */
const DONE_BEFORE = ['EMAIL_TAKEN', 'OTP_EXPIRED'];
/** Errors that can only mean this if the response to an earlier request was lost. */
const DONE_IF_LOST = ['USERNAME_TAKEN', 'OTP_INVALID'];
/** E-mail addresses and phone numbers for which the response to a registration or reset was lost. */
const lostRequests = new Set<string>();

/**
 * Waits for a request that creates an account or a password. It may have succeeded although its response was
 * lost: then signing in with the new password works.
 */
export async function orLogin<Answer>(work: Promise<Answer>, identifier: string, password: string) {
  try {
    return await work;
  } catch (error) {
    const code = (error instanceof ApiError && error.code) || '';
    const isDoneAfterLoss = lostRequests.has(identifier) && DONE_IF_LOST.includes(code);
    if (isOutcomeUnknown(error)) lostRequests.add(identifier);
    else if (!isDoneAfterLoss && !DONE_BEFORE.includes(code)) throw error;
    return login(identifier, password).catch(() => {
      throw error;
    });
  }
}

export const loginWithGoogle = (idToken: string) => postSignedOut<SessionRecord>('/auth/google', { idToken });

export const loginWithFacebook = (accessToken: string) =>
  postSignedOut<SessionRecord>('/auth/facebook', { accessToken });

export interface Registration {
  email: string;
  username: string;
  password: string;
  acceptedTerms: boolean;
  dateOfBirth: string;
  country: string;
  otp: string;
}

export const register = (registration: Registration) =>
  postSignedOut<SessionRecord>('/auth/register', registration);

export const sendRegisterOtp = (email: string) =>
  mailed(email, postSignedOut('/auth/send-register-otp', { email }, MAIL_TIMEOUT_MS));

export const sendForgotOtp = (email: string) =>
  mailed(email, postSignedOut('/auth/send-forgot-otp', { email }, MAIL_TIMEOUT_MS));

export const resetPasswordOtp = (email: string, otp: string, newPassword: string) =>
  postSignedOut<{ session?: SessionRecord } | undefined>('/auth/reset-password-otp', {
    email,
    otp,
    newPassword,
  });

export interface PhoneResetStart {
  /** "trusted" if this phone can reset the password without a code. */
  method: string;
  maskedEmail?: string;
}

export interface PhoneReset {
  session: SessionRecord;
  deviceToken?: string;
}

export const startPhoneReset = async (phone: string, deviceToken?: string): Promise<PhoneResetStart> => {
  const start = postSignedOut<PhoneResetStart>(
    '/auth/phone/reset/start',
    { phone, deviceToken },
    MAIL_TIMEOUT_MS,
  );
  return (await mailed(phone, start)) ?? { method: 'email' };
};

export const resetPhoneTrusted = (
  phone: string,
  deviceToken: string,
  newPassword: string,
  confirmPassword: string,
) =>
  postSignedOut<PhoneReset>('/auth/phone/reset/trusted', {
    phone,
    deviceToken,
    newPassword,
    confirmPassword,
  });

export const resetPhoneVerify = (
  phone: string,
  otp: string,
  newPassword: string,
  confirmPassword: string,
  deviceId?: string,
) =>
  postSignedOut<PhoneReset>('/auth/phone/reset/verify', {
    phone,
    otp,
    newPassword,
    confirmPassword,
    deviceId,
  });

export const getGeoCountry = () => apiFetch<{ country: string }>('/geo/country', { unauthenticated: true });

export const getOnboarding = () => apiFetch<OnboardingRecord>('/me/onboarding');

export type OnboardingStep =
  | { language: string }
  | { dateOfBirth: string }
  | {
      gender: string;
      displayName: string;
      defaultAvatarKey?: string;
      referralCode?: string;
      deviceId: string;
    };

export const completeOnboarding = (step: OnboardingStep) =>
  post<{ referralError?: string } | undefined>('/me/onboarding/complete', step);

/**
 * The code can only be used once. After a lost response, the user's own record shows whether the address is
 * linked.
 */
export const linkEmail = (email: string, password: string, otp: string) =>
  doOnce({
    name: `link ${email}`,
    mayRepeat: 'idempotent',
    send: async (key) => {
      await postOnce(key, '/me/link/email', { email, password, otp });
      return true;
    },
    findResult: async () => {
      const me = await apiFetch<{ email?: string | null }>('/me');
      return me.email?.toLowerCase() === email.toLowerCase() || undefined;
    },
  });

export const sendLinkEmailOtp = (email: string) =>
  mailed(email, tell('/me/link/email/send-otp', { email }, MAIL_TIMEOUT_MS));

export const linkPhone = (phone: string) => post('/me/link/phone', { phone });

export type TrustedDevice = TrustedDeviceRecord & { label: string; isCurrent: boolean };

export async function getTrustedDevices(): Promise<TrustedDevice[]> {
  const answer = await apiFetch<TrustedDeviceRecord[] | { devices?: TrustedDeviceRecord[] } | undefined>(
    '/me/trusted-devices',
  );
  const devices = Array.isArray(answer) ? answer : answer?.devices;
  if (!Array.isArray(devices)) return [];
  return devices.map((device) => ({
    ...device,
    label: device.label ?? '',
    isCurrent: device.isCurrent ?? device.deviceId === getDeviceId(),
  }));
}

export const revokeTrustedDevice = (id: string) => del(apiPath`/me/trusted-devices/${id}`);
