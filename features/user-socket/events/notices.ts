import { AGENCY_STANDING } from '@/features/agencies/api';
import { EVENTS_ACTIVE_KEY } from '@/features/campaigns/api';
import { refreshFamily } from '@/features/clans/refresh';
import { fetchBootstrap, primeBootstrapCache } from '@/features/start-up/bootstrap';
import { ownRecordKey } from '@/features/users/use-own-record';
import { recheck as recheckVersion } from '@/features/version-gate/use-app-version-gate';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';
import { type Handler, type Handlers, refresh, toast } from './event';
import { toastOfNotification } from './notification-toast';

const clanWar: Handler = () => refresh(['clan-war'], ['clans'], ['my-clan'], ['clan-leaderboard']);

export const noticeHandlers: Handlers = {
  NOTIFICATION_CREATED: (notification) => {
    refresh(['notifications-unread-count'], ['notifications']);
    // One that somebody waits for has begun, moved or been called off.
    if (notification.category === 'event') refresh(['room-events']);
    if (notification.category === 'family_application') void refreshFamily();
    if (notification.category === 'agency_request') refresh(...AGENCY_STANDING);
    const notice = toastOfNotification(notification, useRoomStore.getState().activeRoomId);
    if (notice) toast(notice);
  },
  USER_PROFILE_UPDATED: ({ userId }) => {
    if (!userId) return;
    refresh(
      ownRecordKey(userId),
      // With another tier come other rights.
      ['moderation-ban-quota'],
      ...['user', 'user-profile', 'cp-profile', 'cp-profile-status', 'cp-ring-showcase'].map((name) => [
        name,
        userId,
      ]),
    );
  },
  LEVEL_UP: ({ level, track }, { payload }) => {
    if (!payload) return;
    toast({
      type: 'general',
      title: 'Level Up! 🌟',
      body: `You reached Level ${level} on the ${track || ''} track!`,
    });
    refresh(['user-profile'], ['me'], ['progression']);
  },
  CP_LEVEL_UP: ({ level, bondId }) => {
    if (level) useRoomStore.getState().setActiveCpLevelUp({ level, bondId });
  },
  ROOM_ADMINS_UPDATED: ({ roomId }) => {
    if (roomId) refresh(['room', roomId]);
  },
  GLOBAL_APP_TAKEOVER: (takeover) => {
    if (Object.keys(takeover).length > 0) useRoomStore.getState().setActiveTakeover(takeover);
  },
  WALLET_CHANGED: () => refresh(APP_QUERY_KEYS.user.wallet),
  PLATFORM_CHANGED: () => {
    void fetchBootstrap()
      .then(primeBootstrapCache)
      .catch(() => {});
    void recheckVersion();
    refresh(EVENTS_ACTIVE_KEY);
  },
  CLAN_WAR_STARTED: clanWar,
  CLAN_WAR_BYE: clanWar,
  CLAN_WAR_RESULT: clanWar,
  SEASON_STARTED: () => refresh(['season'], ['season-gap'], ['season-current'], ['season-me']),
};
