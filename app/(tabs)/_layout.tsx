import { prefetchFirstRooms } from '@/features/home/first-rooms';
import { provideFirstTab } from '@/features/shell/tabs-layout';
import { fetchCodeAhead } from '@/lib/platform/code-loading';
import { sleep } from '@/lib/time/sleep';

export { TabsLayout as default } from '@/features/shell/tabs-layout';

export const unstable_settings = { initialRouteName: 'index' };

/** How long the first tab may wait for its rooms, so that it renders only once. After that, it shows that they are loading. */
const ROOMS_MS = 250;

provideFirstTab(() =>
  Promise.all([import('./index'), Promise.race([prefetchFirstRooms(), sleep(ROOMS_MS)])]),
);

/** Screens that users open from here. Their code is loaded in advance. */
const nextScreens = [
  () => import('@/features/rewards/daily-rewards-modal'),
  () => import('@/features/search/universal-search-sheet'),
  () => import('@/features/rankings/leaderboard-modal'),
  () => import('@/features/room-events/room-events-tab'),
  () => import('../room/[id]'),
  () => import('./messages/index'),
  () => import('./friends/index'),
  () => import('./games'),
  () => import('./profile'),
  () => import('./messages/dm/[userId]'),
  () => import('../user/[id]'),
  () => import('../notifications'),
  () => import('../wallet'),
  () => import('../store'),
  () => import('../settings/index'),
  () => import('../vip-center'),
  () => import('../svip-center'),
  () => import('../season'),
  () => import('../clan'),
  () => import('../agency'),
  () => import('../moments'),
  () => import('../support'),
];
for (const fetchCode of nextScreens) fetchCodeAhead(fetchCode);
