// Keys of the texts in "chat" that explain a block between two users.
import type { BlockRelation } from '@/shared/wire/identity';

const WHO = { BLOCKED_BY_YOU: 'you', BLOCKED_BY_THEM: 'them' } as const;

type BlockCode = keyof typeof WHO;

/** Whether the code says which of the two has blocked the other. */
export const isBlockCode = (code?: string | null): code is BlockCode => !!code && Object.hasOwn(WHO, code);

/** Explains a refused action; null if no block was the reason. */
export function blockErrorKey(code?: string | null) {
  if (isBlockCode(code)) return `block_error_by_${WHO[code]}` as const;
  return code === 'BLOCKED' ? 'block_error_by_them' : null;
}

/** Explains why the user can't enter a room; null if no block was the reason. */
export function roomBlockCopy(code?: string | null) {
  if (!isBlockCode(code)) return null;
  const who = WHO[code];
  return { titleKey: `block_room_by_${who}_title`, bodyKey: `block_room_by_${who}_body` } as const;
}

/** Who has blocked the conversation. The user's own block comes first, because they can remove it. */
export function composerBlockState(relation?: BlockRelation | null): 'you' | 'them' | 'none' {
  if (relation?.blockedByMe) return 'you';
  return relation?.blockedMe ? 'them' : 'none';
}
