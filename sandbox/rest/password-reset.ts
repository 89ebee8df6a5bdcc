// Resetting a forgotten password: by e-mail, or by phone number with a trusted device or a mailed code.
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, open } from '../http/route';
import { CLOSE } from '../sockets/connect';
import { sendCode, useCode } from '../world/codes';
import { isTrusted, trustDevice } from '../world/devices';
import { hashPassword } from '../world/passwords';
import { findPerson, normalPhone } from '../world/people';
import type { Person } from '../world/records';
import { emailIn, newPasswordIn, startSession } from './auth';

/**
 * Finds the account for the three phone routes, so they refuse an unknown number or an account
 * without e-mail in the same way. A trusted device does not lift the need for an e-mail address.
 */
function phoneAccount({ world, body }: Call): Person & { email: string; phone: string } {
  const phone = normalPhone(requiredText(body.phone, 'Phone number', 30));
  const person = findPerson(world, (candidate) => candidate.phone === phone);
  if (!person) throw refuse(404, 'USER_NOT_FOUND', 'No account uses this phone number.');
  if (!person.email) throw refuse(400, 'MISSING_EMAIL', 'This account has no recovery email.');
  // The cast holds because the search has matched the phone number and the line above has refused
  // a missing e-mail address.
  return person as Person & { email: string; phone: string };
}

/** "as***@example.com" */
const maskedEmail = (email: string) => email.replace(/^(..?)[^@]*/, '$1***');

/** Sets the password and ends all sessions. Sockets are closed at once. */
function changePassword(call: Call, person: Person, password: string) {
  person.passwordHash = hashPassword(password);
  const { connections, sessions } = call.world;
  // This ends every session of the person, so a route must call startSession after this function.
  // A session started earlier would be closed here.
  sessions.closeAllOf(person.id);
  // The loop walks over a copy, because closing a connection may take it out of connections.all
  // meanwhile.
  for (const connection of [...connections.all])
    if (connection.userId === person.id) connection.close(CLOSE.tokenExpired, 'Access token expired');
}

/**
 * The phone routes call this before useCode and changePassword, so a mistyped repetition neither
 * uses up the code nor changes anything.
 */
function confirmedPassword({ body }: Call): string {
  const password = newPasswordIn(body.newPassword);
  if (body.confirmPassword !== password) throw refuse(400, 'INVALID_INPUT', 'Passwords do not match.');
  return password;
}

/**
 * Call this after changePassword, which would otherwise end the session that starts here. The
 * device id comes from the call, or from the body if the call has none. Without a device from
 * trustDevice, the answer has no deviceToken.
 */
function phoneResetAnswer(call: Call, person: Person & { phone: string }) {
  const device = trustDevice(call.world, person.id, call.deviceId || text(call.body.deviceId));
  const session = { ...startSession(call, person), phone: person.phone };
  return device ? { session, deviceToken: device.token } : { session };
}

export const routes = [
  // An unknown address gets the same answer, so that nobody can find out who has an account.
  open.post('/auth/send-forgot-otp', ({ world, body }) => {
    const email = emailIn(body.email);
    sendCode(world, 'reset', email, findPerson(world, (person) => person.email === email) !== undefined);
    return {};
  }),

  open.post('/auth/reset-password-otp', (call) => {
    const { world, body } = call;
    const email = emailIn(body.email);
    const password = newPasswordIn(body.newPassword);
    // The new password has been checked by now, so an unacceptable one is refused before the code
    // is used.
    useCode(world, 'reset', email, requiredText(body.otp, 'The verification code'));
    const person = findPerson(world, (candidate) => candidate.email === email);
    if (!person) throw refuse(404, 'USER_NOT_FOUND', 'This account no longer exists.');
    changePassword(call, person, password);
    return { session: startSession(call, person) };
  }),

  open.post('/auth/phone/reset/start', (call) => {
    const person = phoneAccount(call);
    // This only tells the client which way to go. The trusted route is a separate request and
    // checks the device token again.
    if (isTrusted(call.world, person.id, text(call.body.deviceToken))) return { method: 'trusted' };
    sendCode(call.world, 'reset', person.email);
    return { method: 'email', maskedEmail: maskedEmail(person.email) };
  }),

  open.post('/auth/phone/reset/trusted', (call) => {
    const person = phoneAccount(call);
    const password = confirmedPassword(call);
    if (!isTrusted(call.world, person.id, text(call.body.deviceToken))) {
      throw refuse(403, 'INVALID_RESET_TOKEN', 'This phone is no longer trusted. Request a code instead.');
    }
    changePassword(call, person, password);
    return phoneResetAnswer(call, person);
  }),

  open.post('/auth/phone/reset/verify', (call) => {
    const person = phoneAccount(call);
    const password = confirmedPassword(call);
    // The code belongs to the e-mail address to which the start route sent it, not to the phone
    // number.
    useCode(call.world, 'reset', person.email, requiredText(call.body.otp, 'The verification code'));
    changePassword(call, person, password);
    return phoneResetAnswer(call, person);
  }),
];
