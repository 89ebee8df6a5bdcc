import type { SoundboardMode } from '@/shared/wire/room';

interface GateInput {
  mode: SoundboardMode | undefined;
  isOwnerOrAdmin: boolean;
  isSeated: boolean;
  isSeatMuted: boolean;
  isChatBanned: boolean;
}

/** The key of the text that explains why the user can't open the soundboard; null if they can. */
export function soundboardRefusal(input: GateInput): string | null {
  const { mode = 'speakers', isOwnerOrAdmin, isSeated, isSeatMuted, isChatBanned } = input;
  if (mode === 'off') return 'reason_soundboard_off';
  if (mode === 'staff' && !isOwnerOrAdmin) return 'reason_staff_only';
  if (!isSeated && !isOwnerOrAdmin) return 'reason_not_seated';
  return isSeatMuted || isChatBanned ? 'reason_muted' : null;
}
