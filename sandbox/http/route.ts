// How a family of endpoints is written: `export const routes = [get('/rooms/:id', ({ world, user, params }) => …)]`.
import type { FastifyReply } from 'fastify';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import type { Body } from './input';

type ParamNames<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | ParamNames<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;

export interface Call<Path extends string = string, User = Person | null> {
  world: World;
  user: User;
  params: Record<ParamNames<Path>, string>;
  query: Record<string, string | undefined>;
  body: Body;
  /** The body, if it was sent as a plain file instead of JSON. */
  file: Buffer | null;
  headers: Record<string, string | string[] | undefined>;
  /** From the header X-Device-Id; "" when the caller sent none. */
  deviceId: string;
  /** The origin that the caller used, "http://localhost:8787". */
  origin: string;
  /** Only for headers, redirects and pages. Handlers return ordinary answers. */
  reply: FastifyReply;
}

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

export interface Route {
  method: Method;
  path: string;
  /** Needs a signed-in user. */
  signedIn: boolean;
  /** A page that a browser opens itself; other page loads get the web client. */
  page: boolean;
  handler: (call: Call<never, never>) => unknown;
}

/** The returned value is sent as JSON. Without one, the response is 204. */
type Handler<Path extends string, User> = (call: Call<Path, User>) => unknown;

const signedIn =
  (method: Method) =>
  <Path extends string>(path: Path, handler: Handler<Path, Person>): Route => ({
    method,
    path,
    signedIn: true,
    page: false,
    handler: handler as Route['handler'],
  });

const forAnybody =
  (method: Method, page = false) =>
  <Path extends string>(path: Path, handler: Handler<Path, Person | null>): Route => ({
    method,
    path,
    signedIn: false,
    page,
    handler: handler as Route['handler'],
  });

// For signed-in users; anybody else gets 401.
export const get = signedIn('GET');
export const post = signedIn('POST');
export const put = signedIn('PUT');
export const patch = signedIn('PATCH');
export const del = signedIn('DELETE');

/** Routes that are open to everybody, also to users who are signed out: then `user` is null. */
export const open = {
  get: forAnybody('GET'),
  post: forAnybody('POST'),
  put: forAnybody('PUT'),
  delete: forAnybody('DELETE'),
  page: forAnybody('GET', true),
};
