// Joins all routes below /rooms, and the catalogues for rooms.
import type { Route } from '../http/route';
import { routes as administration } from './rooms/administration';
import { routes as bottle } from './rooms/bottle';
import { routes as chat } from './rooms/chat';
import { routes as looks } from './rooms/looks';
import { routes as pk } from './rooms/pk';
import { routes as pockets } from './rooms/pockets';
import { routes as quests } from './rooms/quests';
import { routes as records } from './rooms/records';
import { routes as rockets } from './rooms/rockets';
import { routes as seats } from './rooms/seats';
import { routes as sound } from './rooms/sound';
import { routes as tables } from './rooms/tables';
import { routes as watch } from './rooms/watch';

/**
 * Spreading keeps this one flat array of routes; without the dots an entry would be a whole list
 * and fail the type. The result keeps the order written here, records first and quests last, which
 * matters to a reader that takes the first match.
 */
export const routes: Route[] = [
  ...records,
  ...seats,
  ...administration,
  ...chat,
  ...looks,
  ...sound,
  ...watch,
  ...bottle,
  ...pk,
  ...pockets,
  ...tables,
  ...rockets,
  ...quests,
];
