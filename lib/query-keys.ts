// Keys of the server data that several features read or write.

export const CHAT_QUERY_KEYS = {
  /** All direct chats and chat requests in one list. */
  inbox: ['inbox-conversations'],
  groups: ['groups'],
  /** The folders of the inbox, page by page. */
  inboxPages: ['inbox-pages'],
  notifications: ['notifications'],
} as const;

/** Queries with unread counts. The inbox pages are left out, as each message updates them in place. */
export const UNREAD_COUNT_KEYS = [CHAT_QUERY_KEYS.inbox, CHAT_QUERY_KEYS.groups] as const;

/** All lists of chats. Reload them when members change, and when events may have been missed. */
export const CHAT_LIST_KEYS = [...UNREAD_COUNT_KEYS, CHAT_QUERY_KEYS.inboxPages] as const;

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
