// What a block between two people means, in the words of the namespace "chat".
import type { BlockRelation } from '@/shared/wire/identity';

const WHO = { BLOCKED_BY_YOU: 'you', BLOCKED_BY_THEM: 'them' } as const;

type BlockCode = keyof typeof WHO;

/** Whether a refusal says who of the two has blocked the other. */
export const isBlockCode = (code?: string | null): code is BlockCode => !!code && Object.hasOwn(WHO, code);

/** Why something between the two was refused; null when no block was the reason. */
export function blockErrorKey(code?: string | null) {
  if (isBlockCode(code)) return `block_error_by_${WHO[code]}` as const;
  return code === 'BLOCKED' ? 'block_error_by_them' : null;
}

/** What to say to somebody whom a block keeps out of a room; null when no block was the reason. */
export function roomBlockCopy(code?: string | null) {
  if (!isBlockCode(code)) return null;
  const who = WHO[code];
  return { titleKey: `block_room_by_${who}_title`, bodyKey: `block_room_by_${who}_body` } as const;
}

/** Who keeps a conversation from going on. The own block comes first: it can be lifted. */
export function composerBlockState(relation?: BlockRelation | null): 'you' | 'them' | 'none' {
  if (relation?.blockedByMe) return 'you';
  return relation?.blockedMe ? 'them' : 'none';
}
