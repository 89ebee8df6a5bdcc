// Keys of the queries that several features load or reload. Don't type them anywhere else: nobody would notice a typing
// mistake, and a screen would stay out of date. `npm run imports` checks this.

type Part = string | number | null;

/** Makes the keys of similar queries: `profile('u1')` is the key of one, and `profile()` matches all of them. */
export const keysOf =
  (name: string) =>
  (...parts: Part[]): readonly [string, ...Part[]] => [name, ...parts];

export const CHAT_QUERY_KEYS = {
  /** All direct chats and chat requests in one list. */
  inbox: ['inbox-conversations'],
  groups: ['groups'],
  group: keysOf('group-details'),
  /** The folders of the inbox, page by page. */
  inboxPages: ['inbox-pages'],
  pins: keysOf('chat-pins'),
  stars: ['chat-stars'],
  notifications: ['notifications'],
} as const;

/** Queries with unread counts. The inbox pages are left out, as each message updates them in place. */
export const UNREAD_COUNT_KEYS = [CHAT_QUERY_KEYS.inbox, CHAT_QUERY_KEYS.groups] as const;

/** All lists of chats. Reload them when members change, and when events may have been missed. */
export const CHAT_LIST_KEYS = [...UNREAD_COUNT_KEYS, CHAT_QUERY_KEYS.inboxPages] as const;

export const APP_QUERY_KEYS = {
  /** The record from the start of the application, with data for many screens. */
  bootstrap: ['bootstrap'],
  room: {
    detail: keysOf('room'),
    rocket: keysOf('room-rocket'),
    rocketRanking: keysOf('room-rocket-fallback'),
    superRocket: ['super-rocket-status'],
    lamp: keysOf('room-lamp'),
    watch: keysOf('room-watch'),
    members: keysOf('room-members'),
    games: keysOf('room-games'),
    hunter: keysOf('room-hunter'),
    cpLinks: keysOf('room-cp-links'),
    newbieTasks: keysOf('derized-tasks'),
    bounty: keysOf('genies-bounty'),
    events: keysOf('room-events'),
  },
  /** Lists of rooms. */
  rooms: { all: ['rooms'], own: ['rooms', 'mine'], subscribed: ['rooms', 'subscribed'] },
  user: {
    /** The signed-in user's record in rooms. */
    me: (userId?: string | null) => (userId ? (['user-me', userId] as const) : (['user-me'] as const)),
    profile: keysOf('user-profile'),
    /** Lists of users' records. `records(userId)` is a list with one record. */
    records: keysOf('users-batch'),
    wallet: ['wallet'],
    merchant: keysOf('merchant-dashboard'),
    invites: ['user-invites'],
    inventory: ['store-inventory'],
    backpack: ['user-backpack-gifts'],
    vouchers: keysOf('user-vouchers'),
    /** `giftWall(userId)` matches all queries about the gifts that a user has received. */
    giftWall: keysOf('user-gift-wall'),
    vipStatus: ['vip-status'],
    vipPerks: ['vip-perks'],
    progression: ['progression'],
    levelRewards: ['level-rewards'],
    levels: ['my-levels'],
    season: ['season-me'],
    family: ['my-clan'],
  },
  people: {
    friends: ['friends'],
    following: keysOf('following-list'),
    followers: keysOf('followers-list'),
    followStats: ['social-stats'],
    blocked: keysOf('blocked-users'),
    search: keysOf('user-search'),
  },
  bonds: {
    couple: keysOf('cp-profile'),
    rings: keysOf('cp-ring-showcase'),
    /** Whom the user can ask to be a couple or Friends CP. */
    eligible: keysOf('cp-eligible'),
    intimacy: keysOf('intimacy-with'),
    intimateFriends: ['intimacy-friends'],
    friendsCp: keysOf('friends-cp'),
    kinship: keysOf('kinship'),
    kinshipEligible: ['kinship-eligible'],
  },
  moments: {
    feeds: ['moments', 'feed'],
    ofUser: keysOf('user-moments'),
    comments: keysOf('post-comments'),
    replies: keysOf('comment-replies'),
  },
  catalog: {
    gifts: ['gift-catalog-all'],
    emojis: ['emojis'],
    themes: ['themes'],
    regions: (userId: string | null) => ['discovery', 'regions', userId] as const,
    campaigns: ['events'],
    sharePromo: keysOf('share-promo'),
    season: ['season-current'],
    leaderboards: keysOf('leaderboards'),
    supportContacts: ['support-contacts'],
  },
  games: {
    odds: keysOf('game-odds'),
    round: keysOf('game-round'),
  },
  staff: {
    /** Whether an administrator is hidden from everybody. */
    specialPower: ['admin', 'special-power'],
    banQuota: ['moderation-ban-quota'],
  },
  chat: CHAT_QUERY_KEYS,
} as const;

/** All queries with the signed-in user's own record. Reload them when the user's looks or rights have changed. */
export const OWN_RECORD_KEYS = [
  APP_QUERY_KEYS.user.profile(),
  APP_QUERY_KEYS.user.me(),
  APP_QUERY_KEYS.user.records(),
] as const;
