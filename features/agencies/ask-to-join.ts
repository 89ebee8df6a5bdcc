import { showAppAlert } from '@/lib/alert';
import { doOnce } from '@/lib/deeds';
import { t } from '@/lib/i18n/i18n';
import { refreshAll } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import { AGENCY_STANDING, getAgencyPublicCard, joinAgency } from './api';

/** An invitation is accepted with one tap; a new member lands in the agency. One of an agency that is gone asks nothing. */
export async function askToJoinAgency(
  agencyId: string,
  agencyName: string | undefined,
  onJoined: () => void,
): Promise<void> {
  try {
    if ((await getAgencyPublicCard(agencyId)).isMember) return onJoined();
  } catch (error) {
    return showOutcome(error, 'Could not join', 'Please try again.');
  }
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
    void refreshAll(AGENCY_STANDING);
    if (isMember) onJoined();
    // The invitation was withdrawn, or never made: the leader decides.
    else showAppAlert(t('agencies:applicationSent'), t('agencies:agencyAppliedBody'));
  } catch (error) {
    showOutcome(error, 'Could not join', 'Please try again.');
  }
}
