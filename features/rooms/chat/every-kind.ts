// One chat line of every kind, for the gallery and the tests.
import type { RoomChatLine } from '@/shared/wire/room-activity';

const userLine = (
  id: string,
  userName: string,
  text: string,
  more: Partial<RoomChatLine> = {},
): RoomChatLine => ({
  id,
  userId: `u_${id}`,
  userName,
  text,
  ...more,
});
const systemLine = (
  id: string,
  userName: string,
  text: string,
  more: Partial<RoomChatLine> = {},
): RoomChatLine => userLine(id, userName, text, { isSystem: true, ...more });

export const linesOfEveryKind = (photo = 'https://photos.test/a.jpg'): RoomChatLine[] => [
  userLine(
    'notice-1',
    'Asha Verma',
    "Welcome to our room! Let's chat, sing, play games and have fun together.",
    {
      userId: 'owner',
      isOwnerNotice: true,
      gender: 'female',
      blueLevel: 72,
      pinkLevel: 118,
      svipTier: 6,
      avatarFrame: 'frame_pink_roses',
    },
  ),
  systemLine('join', 'Kabir Khan', 'joined the room'),
  userLine('text', 'Ravi Sharma', 'Who is singing next? 🎤', {
    age: 24,
    blueLevel: 34,
    pinkLevel: 12,
    vipTier: 4,
    clanTag: 'LION',
    clanTier: 'gold',
  }),
  userLine('skin', 'Meera', 'Me! Just one minute, getting my headphones 🎧', {
    gender: 'female',
    age: 22,
    blueLevel: 8,
    pinkLevel: 56,
    chatBubble: 'svip_7',
  }),
  systemLine('gift', 'Kabir Khan', '🎁 sent 3x Rose Bouquet to Meera', { isGiftAnnouncement: true }),
  userLine('staff', 'Tavrio Care', 'Have fun, everybody.', { isAdmin: true, country: 'IN', blueLevel: 90 }),
  userLine('seller', 'Coin House', 'Coins at the best price, ask me.', {
    isCoinSeller: true,
    blueLevel: 120,
  }),
  systemLine('crown', 'Meera', 'has taken the crown of this room 👑', { isCrownTakeover: true }),
  userLine('dice', 'Ravi Sharma', '', { isLuckyResult: true, luckyKind: 'dice', luckyResult: 5 }),
  userLine('coin', 'Meera', '', {
    isLuckyResult: true,
    luckyKind: 'coin',
    luckyResult: 'heads',
    luckyOutcomeEmojiKey: 'emojis/lucky/coin_heads',
  }),
  userLine('number', 'Kabir Khan', '', {
    isSystem: true,
    isLuckyResult: true,
    luckyKind: 'number',
    luckyResult: 88,
    luckyOutcomeEmojiKey: 'lucky-number:88',
  }),
  userLine('photo', 'Anaya Sen', '', { gender: 'female', imageUrl: photo }),
  userLine('table', 'Ravi Sharma', '', {
    isTableInvite: true,
    tableCard: {
      gameType: 'carrom',
      matchId: 'm1',
      coinBuyIn: 1500,
      maxPlayers: 4,
      gameMode: 'quick',
      players: [
        { userId: 'u_text', displayName: 'Ravi' },
        { userId: 'u_skin', displayName: 'Meera' },
      ],
    },
  }),
  userLine('anon_1', 'Anonymous', 'Nobody knows who I am.', { userId: 'anon_7', isAnonymous: true }),
  systemLine('cleared', 'System', 'Asha Verma cleared the chat', { userId: 'system' }),
];
