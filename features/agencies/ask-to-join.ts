import { AppAlert } from '@/lib/alert';
import { doOnce } from '@/lib/api/deeds';
import { isOutcomeUnknown, showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { refreshAll } from '@/lib/query-client';
import type { AgencyPublicCard } from '@/shared/wire/agency';
import { AGENCY_STANDING, getAgencyPublicCard, joinAgency } from './api';
import { noteApplied } from './use-my-agency-application';

/**
 * Asks the user whether to accept an invitation. Calls `onJoined` once they are a member, or at once if they already
 * were. Shows an error if the agency is gone, and nothing if the user has left the screen.
 */
export async function askToJoinAgency(
  agencyId: string,
  agencyName: string | undefined,
  isHere: () => boolean,
  onJoined: () => void,
): Promise<void> {
  let isMember: boolean | null | undefined;
  let refusal: unknown;
  try {
    ({ isMember } = await getAgencyPublicCard(agencyId));
  } catch (error) {
    // If the response was lost, ask the user anyway. The request to join will fail if the agency is gone.
    if (!isOutcomeUnknown(error)) refusal = error;
  }
  if (!isHere()) return;
  if (refusal) return showOutcome(refusal, 'Could not join', 'Please try again.');
  if (isMember) return onJoined();
  AppAlert.alert(`Join ${agencyName || 'this agency'}?`, t('agencies:joiningConverts'), [
    { text: 'Not now', style: 'cancel' },
    { text: 'Join', onPress: () => void join(agencyId, onJoined) },
  ]);
}

async function join(agencyId: string, onJoined: () => void): Promise<void> {
  const readCard = () => getAgencyPublicCard(agencyId);
  try {
    const { isMember } = await doOnce<Pick<AgencyPublicCard, 'isMember'>>({
      name: `join agency ${agencyId}`,
      mayRepeat: 'idempotent',
      async send() {
        await joinAgency(agencyId);
        return readCard().catch((error) => {
          if (isOutcomeUnknown(error)) throw error;
          // The user has joined or applied, even if the card can't be loaded.
          return { isMember: false };
        });
      },
      async findResult() {
        const card = await readCard();
        return card.isMember || card.hasApplied ? card : undefined;
      },
    });
    void refreshAll(AGENCY_STANDING);
    if (isMember) return onJoined();
    // Without a valid invitation, the user has only applied, and the leader decides.
    noteApplied(agencyId);
    AppAlert.alert(t('agencies:applicationSent'), t('agencies:agencyAppliedBody'));
  } catch (error) {
    showOutcome(error, 'Could not join', 'Please try again.');
  }
}
