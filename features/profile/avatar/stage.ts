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

/**
 * Changes the avatar. Does nothing if the stored one can't be loaded: a change to the default avatar would overwrite it.
 */
export async function dressAvatar(userId: string, change: Partial<AvatarConfig>): Promise<void> {
  const query = stageQuery(userId);
  const known = () => queryClient.getQueryData(query.queryKey);
  if (!known()) await queryClient.fetchQuery(query).catch(() => {});
  // Read only now: another tap may have waited for the same avatar, and has already changed it.
  const stage = known();
  if (stage) await save(userId, { ...configOf(stage), ...change });
}

export const surpriseAvatar = (userId: string): Promise<void> => save(userId, drawAvatarConfig());
