import { router } from 'expo-router';
import { showAppAlert } from '@/lib/alert';
import { doOnce } from '@/lib/deeds';
import { t } from '@/lib/i18n/i18n';
import { refreshAll } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import { AGENCY_KEYS, getAgencyPublicCard, joinAgency } from './api';

const openAgency = () => router.push('/agency');

/** An invitation is accepted with one tap; a new member lands in the agency. */
export function askToJoinAgency(agencyId: string, agencyName?: string, onJoined = openAgency): void {
  showAppAlert(`Join ${agencyName || 'this agency'}?`, t('agencies:joiningConverts'), [
    { text: 'Not now', style: 'cancel' },
    { text: 'Join', onPress: () => void join(agencyId, onJoined) },
  ]);
}

async function join(agencyId: string, onJoined: () => void): Promise<void> {
  const readCard = () => getAgencyPublicCard(agencyId);
  try {
    const { isMember } = await doOnce({
      name: `join agency ${agencyId}`,
      async ask() {
        await joinAgency(agencyId);
        return readCard();
      },
      async look() {
        const card = await readCard();
        return card.isMember || card.hasApplied ? card : undefined;
      },
    });
    void refreshAll([['users-batch'], AGENCY_KEYS.myTargets, AGENCY_KEYS.publicCards]);
    if (isMember) onJoined();
    // The invitation was withdrawn, or never made: the leader decides.
    else showAppAlert(t('agencies:applicationSent'), t('agencies:agencyAppliedBody'));
  } catch (error) {
    showOutcome(error, 'Could not join', 'Please try again.');
  }
}
