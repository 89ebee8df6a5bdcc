// Explains to the user why a room refuses them.
import { roomBlockCopy } from '@/features/friends/block-texts';
import { ApiError } from '@/lib/api/client';
import { t } from '@/lib/i18n/i18n';
import { isPinWanted } from '@/lib/room-pin';

export interface Refusal {
  title: string;
  message: string;
}

/**
 * Returns why the room refuses the user, or "pin" if it only needs its PIN, or null if the error says nothing about the
 * room.
 */
export function refusalOf(error: unknown): Refusal | 'pin' | null {
  const { status, code: ownCode, data } = error instanceof ApiError ? error : ({} as Partial<ApiError>);
  const code = ownCode ?? (data as { code?: string } | undefined)?.code;
  const message = error instanceof Error ? error.message : '';
  const says = (text: string) => message.toLowerCase().includes(text);

  if (
    code === 'ROOM_CLOSED' ||
    code === 'NOT_FOUND' ||
    status === 404 ||
    says('closed') ||
    says('not found')
  ) {
    return { title: t('rooms:roomUnavailableTitle'), message: t('rooms:roomClosedOrMissing') };
  }
  if (code === 'BANNED' || says('banned'))
    return { title: t('rooms:cannotJoinTitle'), message: t('rooms:bannedFromRoom') };
  const block = roomBlockCopy(code);
  if (block) return { title: t(`chat:${block.titleKey}`), message: t(`chat:${block.bodyKey}`) };
  if (code === 'KICKED_TEMP' || says('kicked'))
    return { title: t('rooms:cannotJoinTitle'), message: message || t('rooms:kickedFromRoom') };
  if (isPinWanted(error)) return 'pin';
  return null;
}
