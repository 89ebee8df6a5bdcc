import type { RoomChatLine } from '@/shared/wire/room-activity';

const FACES = ['⚀', '⚁', '⚂', '⚃', '⚄', '⚅'];

interface Outcome {
  /** Translation key in the `rooms` namespace. */
  verb: string;
  text: string;
}

/** The result of a lucky emoji (dice, coin and others) as text. */
export function luckyOutcome({ luckyKind, luckyResult = '' }: RoomChatLine): Outcome {
  switch (luckyKind) {
    case 'dice':
      return { verb: 'rolled', text: `${FACES[Number(luckyResult) - 1] ?? '🎲'} ${luckyResult}` };
    case 'coin':
      return { verb: 'flipped', text: luckyResult === 'heads' ? '🪙 Heads' : '🪙 Tails' };
    case 'hotcold':
      return { verb: 'got', text: luckyResult === 'hot' ? '🔥 Hot' : '❄️ Cold' };
    case 'rps':
      if (luckyResult === 'rock') return { verb: 'picked', text: '✊ Rock' };
      return { verb: 'picked', text: luckyResult === 'paper' ? '✋ Paper' : '✌️ Scissors' };
    case 'number':
      return { verb: 'rolledNumber', text: `🎲 ${luckyResult}` };
    default:
      return { verb: 'played', text: String(luckyResult) };
  }
}
