// The cartoon of a profile: as it is stored, and the way each tap of its owner goes.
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

/** Complete, whatever is stored; fields that this version does not know are carried along. */
export const configOf = (stage?: AvatarStage): AvatarConfig => ({
  ...DEFAULT_AVATAR_CONFIG,
  ...(stage?.stage?.parts ?? stage?.stage),
});

/** Saves under way, by user. */
const saving = new Map<string, number>();

/**
 * Shows the new look at once and stores it whole, one request a tap. What the server holds is read again when the last
 * save has ended, well or badly: before that its answer would take back what was chosen meanwhile.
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

/** Null until the stored look is known: a change of the first look would overwrite it. */
async function current(userId: string): Promise<AvatarConfig | null> {
  const query = stageQuery(userId);
  const known = queryClient.getQueryData(query.queryKey);
  if (known) return configOf(known);
  try {
    return configOf(await queryClient.fetchQuery(query));
  } catch {
    return null;
  }
}

export async function dressAvatar(userId: string, change: Partial<AvatarConfig>): Promise<void> {
  const known = queryClient.getQueryData(stageQuery(userId).queryKey);
  const config = known ? configOf(known) : await current(userId);
  if (config) await save(userId, { ...config, ...change });
}

export const surpriseAvatar = (userId: string): Promise<void> => save(userId, drawAvatarConfig());
