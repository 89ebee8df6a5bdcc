// Keys of the server data that several features read or write.

export const CHAT_QUERY_KEYS = {
  inboxConversations: ['inbox-conversations'],
  inboxConversationsList: ['inbox-conversations-list'],
  inboxBadgeCount: ['inbox-badge-count'],
  groups: ['groups'],
  myGroupsList: ['my-groups-list'],
  unreadMessageCount: ['unread-message-count'],
  unreadGroupCount: ['unread-group-count'],
  notifications: ['notifications'],
} as const;

export const ALL_UNREAD_INBOX_QUERY_KEYS = [
  CHAT_QUERY_KEYS.inboxConversations,
  CHAT_QUERY_KEYS.inboxConversationsList,
  CHAT_QUERY_KEYS.inboxBadgeCount,
  CHAT_QUERY_KEYS.unreadMessageCount,
] as const;

export const ALL_UNREAD_GROUPS_QUERY_KEYS = [
  CHAT_QUERY_KEYS.groups,
  CHAT_QUERY_KEYS.myGroupsList,
  CHAT_QUERY_KEYS.unreadGroupCount,
] as const;

export const ALL_UNREAD_CHAT_QUERY_KEYS = [
  ...ALL_UNREAD_INBOX_QUERY_KEYS,
  ...ALL_UNREAD_GROUPS_QUERY_KEYS,
] as const;

export const APP_QUERY_KEYS = {
  room: {
    detail: (roomId: string) => ['room', roomId] as const,
    rocket: (roomId: string) => ['room-rocket', roomId] as const,
    lamp: (roomId: string) => ['room-lamp', roomId] as const,
    watch: (roomId: string) => ['room-watch', roomId] as const,
    members: (roomId: string) => ['room-members', roomId] as const,
    games: (roomId: string) => ['room-games', roomId] as const,
    hunter: (roomId: string) => ['room-hunter', roomId] as const,
    cpLinks: (roomId: string) => ['room-cp-links', roomId] as const,
  },
  user: {
    me: (userId?: string | null) => (userId ? (['user-me', userId] as const) : (['user-me'] as const)),
    profile: (userId: string) => ['user-profile', userId] as const,
    wallet: ['wallet'],
    backpack: ['user-backpack-gifts'],
    vipStatus: ['vip-status'],
  },
  catalog: {
    gifts: ['gift-catalog-all'],
    emojis: ['emojis'],
  },
  games: {
    odds: (gameType: string) => ['game-odds', gameType] as const,
    round: (gameType: string) => ['game-round', gameType] as const,
  },
  chat: CHAT_QUERY_KEYS,
} as const;
