// Keys of the server data that several features read or write.

export const CHAT_QUERY_KEYS = {
  /** Direct chats and requests, whole. */
  inbox: ['inbox-conversations'],
  groups: ['groups'],
  /** The folders of the inbox, page by page. */
  inboxPages: ['inbox-pages'],
  notifications: ['notifications'],
} as const;

/** What counts unread messages. The pages are changed in place by whatever a message does. */
export const UNREAD_COUNT_KEYS = [CHAT_QUERY_KEYS.inbox, CHAT_QUERY_KEYS.groups] as const;

/** Every list of chats: for changes of who belongs to them, and for what nobody heard of. */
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
