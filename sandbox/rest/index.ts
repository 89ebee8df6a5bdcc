// Joins all routes. A new family of endpoints is a file in this folder and a line here.
import type { Route } from '../http/route';
import { routes as admin } from './admin';
import { routes as adminContent } from './admin-content';
import { routes as adminMoney } from './admin-money';
import { routes as adminPeople } from './admin-people';
import { routes as adminUsers } from './admin-users';
import { routes as agencies } from './agencies';
import { routes as assets } from './assets';
import { routes as auth } from './auth';
import { routes as blindDate } from './blind-date';
import { routes as campaigns } from './campaigns';
import { routes as carrom } from './carrom';
import { routes as chat } from './chat';
import { routes as clans } from './clans';
import { routes as closeFriends } from './close-friends';
import { routes as conversations } from './conversations';
import { routes as couples } from './couples';
import { routes as court } from './court';
import { routes as crashRocket } from './crash-rocket';
import { routes as discovery } from './discovery';
import { routes as drawing } from './drawing';
import { routes as economy } from './economy';
import { routes as follows } from './follows';
import { routes as gameBoards } from './game-boards';
import { routes as games } from './games';
import { routes as gifts } from './gifts';
import { routes as groups } from './groups';
import { routes as invites } from './invites';
import { routes as leaderboards } from './leaderboards';
import { routes as ludo } from './ludo';
import { routes as matching } from './matching';
import { routes as me } from './me';
import { routes as media } from './media';
import { routes as merchant } from './merchant';
import { routes as messages } from './messages';
import { routes as moderation } from './moderation';
import { routes as moments } from './moments';
import { routes as notifications } from './notifications';
import { routes as passwordReset } from './password-reset';
import { routes as payments } from './payments';
import { routes as pool } from './pool';
import { routes as powerConsole } from './power-console';
import { routes as progression } from './progression';
import { routes as roomEvents } from './room-events';
import { routes as rooms } from './rooms';
import { routes as roundGames } from './round-games';
import { routes as season } from './season';
import { routes as socialSignIn } from './social-sign-in';
import { routes as soloGames } from './solo-games';
import { routes as startUp } from './start-up';
import { routes as store } from './store';
import { routes as storeRings } from './store-rings';
import { routes as svipVouchers } from './store-svip-vouchers';
import { routes as support } from './support';
import { routes as tableMatches } from './table-matches';
import { routes as teenPatti } from './teen-patti';
import { routes as trivia } from './trivia';
import { routes as uploads } from './uploads';
import { routes as users } from './users';
import { routes as vip } from './vip';
import { routes as viru } from './viru';
import { routes as wallet } from './wallet';
import { routes as webPages } from './web-pages';
import { routes as whoIsTheSpy } from './who-is-the-spy';

/**
 * Importing a family is not enough: its routes count once its array is also spread here. The
 * spread copies the entries when this module loads, so a route pushed onto a family's array later
 * would not show up in this one. The order is kept, both of the families and of the routes within
 * each, so `/users/me` from `me` stands ahead of whatever `users` brings. `roundGames` and
 * `tableMatches` stand right after `games`, out of alphabetical order, so sorting the list would
 * change the order in which the routes are held. Each family exports the same name, `routes`,
 * hence the aliases above.
 */
export const routes: Route[] = [
  ...admin,
  ...adminContent,
  ...adminMoney,
  ...adminPeople,
  ...adminUsers,
  ...agencies,
  ...assets,
  ...auth,
  ...blindDate,
  ...campaigns,
  ...carrom,
  ...chat,
  ...clans,
  ...closeFriends,
  ...conversations,
  ...couples,
  ...court,
  ...crashRocket,
  ...discovery,
  ...drawing,
  ...economy,
  ...follows,
  ...gameBoards,
  ...games,
  ...roundGames,
  ...tableMatches,
  ...gifts,
  ...groups,
  ...invites,
  ...leaderboards,
  ...ludo,
  ...matching,
  ...me,
  ...media,
  ...merchant,
  ...messages,
  ...moderation,
  ...moments,
  ...notifications,
  ...passwordReset,
  ...payments,
  ...pool,
  ...powerConsole,
  ...progression,
  ...roomEvents,
  ...rooms,
  ...season,
  ...socialSignIn,
  ...soloGames,
  ...startUp,
  ...store,
  ...storeRings,
  ...svipVouchers,
  ...support,
  ...teenPatti,
  ...trivia,
  ...uploads,
  ...users,
  ...vip,
  ...viru,
  ...wallet,
  ...webPages,
  ...whoIsTheSpy,
];
