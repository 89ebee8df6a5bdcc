// Simulates signing in with Google and Facebook: a page on which the user picks an account.
import { randomBytes } from 'node:crypto';
import { requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { type Call, open } from '../http/route';
import { findPerson, freeUsernames, newPerson } from '../world/people';
import type { Person } from '../world/records';
import { type World, worldState } from '../world/world';
import { startSession } from './auth';

/** By one-time code: the e-mail address that was picked. */
const socialCodes = worldState(() => new Map<string, string>());

/**
 * Eighteen random bytes become 24 base64url characters, so the code fits into a query or behind
 * "#" without escaping. The address is stored in lower case, because personOfCode compares it
 * exactly and builds a username from lower-case letters only.
 */
export function issueSocialCode(world: World, email: string): string {
  const code = randomBytes(18).toString('base64url');
  socialCodes(world).set(code, email.toLowerCase());
  return code;
}

function personOfCode(world: World, code: string, refusal: string): Person {
  const email = socialCodes(world).get(code);
  // The code is removed before it is checked, so it works once, even when a later step of the
  // sign-in fails. A second attempt finds nothing and gets the same 401 as a code that was never
  // issued.
  socialCodes(world).delete(code);
  if (!email) throw refuse(401, refusal, 'This sign-in is no longer valid. Please try again.');
  const known = findPerson(world, (person) => person.email === email);
  if (known) return known;
  const wanted = email
    .split('@')[0]!
    .replace(/[^a-z0-9_.]/g, '')
    .slice(0, 14)
    .padEnd(3, '0');
  const taken = findPerson(world, (person) => person.username === wanted);
  // A wanted name that is taken is replaced by the first free suggestion. If there is none, the
  // number of people in the world is appended, for example "jox" and 12 give "jox12".
  return newPerson(world, {
    username: taken ? (freeUsernames(world, wanted)[0] ?? `${wanted}${world.people.size}`) : wanted,
    email,
  });
}

/**
 * Both providers end here; they differ only in the body field that carries the code and in the
 * refusal code that the application gets to see.
 */
const signInWith = (call: Call, code: unknown, refusal: string) =>
  startSession(call, personOfCode(call.world, requiredText(code, 'The sign-in code'), refusal));

/** Only the application itself and pages on this machine may receive a session. */
function returnAddress(value: string): URL {
  // A relative path also ends in the catch below, since no base address is given to resolve it
  // against.
  let address: URL;
  try {
    address = new URL(value);
  } catch {
    throw refuse(400, 'INVALID_INPUT', 'redirect_uri is missing.');
  }
  // The pattern is anchored at both ends, so "localhost.example.com" doesn't count as local, while
  // "app.localhost" does. URL keeps the brackets around an IPv6 host, which is why they are part
  // of the pattern.
  const isLocal = /^(?:localhost|127\.0\.0\.1|\[::1\]|.+\.localhost)$/.test(address.hostname);
  if (address.protocol === 'tavrio:' || (/^https?:$/.test(address.protocol) && isLocal)) return address;
  throw refuse(400, 'INVALID_INPUT', 'redirect_uri leads away from this machine.');
}

/**
 * Replaces the signs in a single pass, so the "&" of an entity it has just written isn't escaped
 * again: "<" becomes "&#60;".
 */
const escapeHtml = (value: string) => value.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/**
 * Inserts `rows` as they are, so the caller has to escape them; only `redirect` is escaped here.
 * The form has no action or method, so it sends `as` and the hidden redirect_uri back to the same
 * path as a GET request.
 */
const pageOf = (rows: string, redirect: string) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>Choose an account</title>
<style>body{font:16px system-ui;background:#0a0414;color:#f4eefc;max-width:22rem;margin:3rem auto;padding:0 1rem}
a,button{display:block;width:100%;box-sizing:border-box;text-align:left;font:inherit;color:inherit;background:#1d0b36;
border:1px solid #4b2a7b;border-radius:12px;padding:.8rem 1rem;margin:.5rem 0;text-decoration:none;cursor:pointer}
small{opacity:.7;display:block}input{width:100%;box-sizing:border-box;font:inherit;padding:.7rem;border-radius:12px;
border:1px solid #4b2a7b;background:#12062a;color:inherit}</style>
<h1>Choose an account</h1><p>to continue to Tavrio (local sandbox)</p>${rows}
<form><input type="hidden" name="redirect_uri" value="${escapeHtml(redirect)}">
<input name="as" type="email" required placeholder="Another email address"><button>Continue</button></form></html>`;

/** Shows the accounts. When one was picked (`as`), redirects with a code that `answer` adds to the URL. */
function pickAccount({ world, query, reply }: Call, answer: (address: URL, code: string) => void) {
  // The return address is checked first, so neither the page nor a code is produced for an address
  // that is refused.
  const address = returnAddress(query.redirect_uri ?? '');
  const email = text(query.as);
  if (email) {
    // `answer` changes the URL object in place, so it has to run before the address is turned into
    // text for the redirect.
    answer(address, issueSocialCode(world, email));
    return reply.redirect(address.toString());
  }
  const rows = [...world.people.values()].slice(0, 4).map((person) => {
    // The link consists of a query only and therefore leads back to the same route, this time with
    // `as` set. URLSearchParams encodes the values, and escapeHtml then protects the "&" between
    // them inside the attribute.
    const link = new URLSearchParams({ redirect_uri: address.toString(), as: person.email ?? '' });
    return `<a href="?${escapeHtml(link.toString())}">${escapeHtml(person.displayName)}
<small>${escapeHtml(person.email ?? '')}</small></a>`;
  });
  return reply.type('text/html; charset=utf-8').send(pageOf(rows.join(''), address.toString()));
}

export const routes = [
  open.page('/auth/google/start', (call) =>
    pickAccount(call, (address, code) => address.searchParams.set('code', code)),
  ),
  // Facebook's real page also puts its answer behind "#", which servers never see.
  open.page('/facebook/dialog/oauth', (call) =>
    pickAccount(call, (address, code) => {
      // Replaces any fragment that the return address already had.
      address.hash = `access_token=${code}`;
    }),
  ),

  open.post('/auth/google/exchange', (call) =>
    signInWith(call, call.body.code, 'GOOGLE_CODE_EXCHANGE_FAILED'),
  ),
  open.post('/auth/google', (call) => signInWith(call, call.body.idToken, 'INVALID_GOOGLE_TOKEN')),
  open.post('/auth/facebook', (call) => signInWith(call, call.body.accessToken, 'INVALID_FB_TOKEN')),
];
