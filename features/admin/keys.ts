import { keysOf } from '@/lib/query-keys';

/** Keys of the console's queries that its actions reload. */
export const ADMIN_KEYS = {
  agencies: ['admin-agencies'],
  agencyRequests: ['admin-agency-requests'],
  agencyTargets: ['admin-agency-targets'],
  auditLogs: keysOf('admin-audit-logs'),
  banAppeals: ['admin-ban-appeals'],
  bannedDevices: ['admin-banned-devices'],
  chatBans: keysOf('admin-chat-bans'),
  clans: ['admin-clans'],
  events: ['admin-events'],
  featureFlags: ['admin-feature-flags'],
  killSwitch: ['admin-minigames-kill-switch'],
  customGifts: ['adminCustomizationGifts'],
  officialRequests: keysOf('admin-official-requests'),
  officialSearch: keysOf('admin-users-official-search'),
  officials: keysOf('admin-officials-summary'),
  reports: ['admin-reports'],
  roomPins: ['admin-room-pins'],
  rooms: keysOf('admin-rooms'),
  shareSubmissions: ['admin', 'share-submissions'],
  users: keysOf('admin-users'),
  withdrawals: ['admin-withdrawals'],
} as const;
