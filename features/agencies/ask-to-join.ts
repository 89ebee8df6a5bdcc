import { router } from 'expo-router';
import { showAppAlert } from '@/lib/alert';
import { refreshAll } from '@/lib/query-client';
import { failureText } from '@/lib/server-error';
import { AGENCY_KEYS, joinAgency } from './api';

const openAgency = () => router.push('/agency');

/** An invitation is accepted with one tap; a new member lands in the agency. */
export function askToJoinAgency(agencyId: string, agencyName?: string, onJoined = openAgency): void {
  showAppAlert(`Join ${agencyName || 'this agency'}?`, 'You can leave the agency at any time.', [
    { text: 'Not now', style: 'cancel' },
    { text: 'Join', onPress: () => void join(agencyId, onJoined) },
  ]);
}

async function join(agencyId: string, onJoined: () => void): Promise<void> {
  try {
    await joinAgency(agencyId);
    void refreshAll([['users-batch'], AGENCY_KEYS.myTargets]);
    onJoined();
  } catch (error) {
    showAppAlert('Could not join', failureText(error, 'Please try again.'));
  }
}
