// Loads the cartoon avatar of a profile (the backend's "stage"), and saves its owner's changes.
import { queryOptions } from '@tanstack/react-query';
import { type AvatarStage, getUserAvatarStage, updateMyAvatarStage } from '@/features/users/api';
import { queryClient } from '@/lib/query-client';
import { type AvatarConfig, DEFAULT_AVATAR_CONFIG, drawAvatarConfig } from '@/shared/cartoon-avatar';

export const stageQuery = (userId: string) =>
  queryOptions({
    queryKey: ['avatar-stage', userId],
    queryFn: () => getUserAvatarStage(userId),
    enabled: userId !== '',
  });

/** Fills missing fields with defaults, and keeps those that only newer versions know. */
export const configOf = (stage?: AvatarStage): AvatarConfig => ({
  ...DEFAULT_AVATAR_CONFIG,
  ...(stage?.stage?.parts ?? stage?.stage),
});

/** Number of unfinished saves, by user. */
const saving = new Map<string, number>();

/**
 * Shows the new avatar at once and sends all of it. Reloads it from the server only when no other save is
 * running: until then, the server may not know the latest choices.
 */
async function save(userId: string, parts: Partial<AvatarConfig>): Promise<void> {
  const { queryKey } = stageQuery(userId);
  saving.set(userId, (saving.get(userId) ?? 0) + 1);
  const cancelled = queryClient.cancelQueries({ queryKey });
  queryClient.setQueryData(queryKey, { userId, stage: { parts } });
  await cancelled;
  await updateMyAvatarStage({ parts }).catch(() => {});
  const left = (saving.get(userId) ?? 1) - 1;
  saving.set(userId, left);
  if (left === 0) void queryClient.invalidateQueries({ queryKey });
}

/** Returns null if loading fails. With the default avatar instead, a change would overwrite the stored one. */
async function loadStored(userId: string): Promise<AvatarConfig | null> {
  try {
    return configOf(await queryClient.fetchQuery(stageQuery(userId)));
  } catch {
    return null;
  }
}

export async function dressAvatar(userId: string, change: Partial<AvatarConfig>): Promise<void> {
  const known = queryClient.getQueryData(stageQuery(userId).queryKey);
  // A known avatar is changed without waiting, so that the next tap builds on this one.
  const config = known ? configOf(known) : await loadStored(userId);
  if (config) await save(userId, { ...config, ...change });
}

export const surpriseAvatar = (userId: string): Promise<void> => save(userId, drawAvatarConfig());
