// Joins the endpoints of all path families. A new family is one file beside this one and one line here.
import type { Route } from '../http/route';
import { routes as assets } from './assets';
import { routes as auth } from './auth';
import { routes as discovery } from './discovery';
import { routes as me } from './me';
import { routes as passwordReset } from './password-reset';
import { routes as rooms } from './rooms';
import { routes as socialSignIn } from './social-sign-in';
import { routes as startUp } from './start-up';
import { routes as uploads } from './uploads';
import { routes as users } from './users';

export const routes: Route[] = [
  ...assets,
  ...auth,
  ...discovery,
  ...me,
  ...passwordReset,
  ...rooms,
  ...socialSignIn,
  ...startUp,
  ...uploads,
  ...users,
];
