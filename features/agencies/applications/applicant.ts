// Reads the applicant's data, which an application may contain in two places.
import { getEmojiFlag } from '@/lib/countries';
import { shortId } from '@/lib/short-id';
import type { AgencyApplication } from '@/shared/wire/agency';

const HOME = 'IN';

export interface Applicant {
  name: string;
  handle: string | null;
  userId: string | null;
  country: string;
  flag: string;
  shownId: string | null;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  blueLevel?: number | null;
  pinkLevel?: number | null;
  /** Hosts from another country can't be approved. */
  isFromElsewhere: boolean;
}

export function applicantOf(application: AgencyApplication, agencyCountry?: string | null): Applicant {
  const own = application.applicant;
  const userId = own?.id || application.userId || null;
  const handle = own?.username || application.username || null;
  const country = (own?.country || application.country || HOME).toUpperCase();
  return {
    name: own?.displayName || application.displayName || handle || 'Applicant',
    handle,
    userId,
    country,
    flag: country.length === 2 ? getEmojiFlag(country) : '🌐',
    shownId:
      own?.customId ||
      application.customId ||
      own?.displayId ||
      application.displayId ||
      shortId(userId) ||
      null,
    avatarUrl: own?.avatarUrl ?? application.avatarUrl,
    avatarFrame: own?.avatarFrame ?? application.avatarFrame,
    blueLevel: own?.blueLevel,
    pinkLevel: own?.pinkLevel,
    isFromElsewhere: country !== (agencyCountry || HOME).toUpperCase(),
  };
}
