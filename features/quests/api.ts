import { apiFetch } from '@/lib/api-client';
import { post } from '@/lib/api-methods';
import type { Quest } from '@/shared/wire/quests';

export const getQuests = () => apiFetch<{ quests: Quest[] }>('/events/quests');

export const claimQuest = (questId: string) => post('/events/claim-quest', { questId });
