// Reads the applicant's data, which an application may contain in two places.
import { getEmojiFlag } from '@/lib/countries';
import { shortId } from '@/lib/short-id';
import type { AgencyApplication } from '@/shared/wire/agency';

/**
 * Stands in for both the applicant's and the agency's missing country, so if neither is known the
 * two match and isFromElsewhere is false.
 */
const DEFAULT_COUNTRY = 'IN';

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
  const applicant = application.applicant;
  // An empty string is passed over like null, here and in the handle.
  const userId = applicant?.id || application.userId || null;
  const handle = applicant?.username || application.username || null;
  // Upper case on both sides makes 'in' equal 'IN' in the comparison below.
  const country = (applicant?.country || application.country || DEFAULT_COUNTRY).toUpperCase();
  // A customId from either place wins over any displayId. The avatar fields use ??, so an empty
  // string in the nested applicant is kept rather than replaced.
  return {
    name: applicant?.displayName || application.displayName || handle || 'Applicant',
    handle,
    userId,
    country,
    flag: country.length === 2 ? getEmojiFlag(country) : '🌐',
    shownId:
      applicant?.customId ||
      application.customId ||
      applicant?.displayId ||
      application.displayId ||
      shortId(userId) ||
      null,
    avatarUrl: applicant?.avatarUrl ?? application.avatarUrl,
    avatarFrame: applicant?.avatarFrame ?? application.avatarFrame,
    blueLevel: applicant?.blueLevel,
    pinkLevel: applicant?.pinkLevel,
    isFromElsewhere: country !== (agencyCountry || DEFAULT_COUNTRY).toUpperCase(),
  };
}
