/*
 * Draws an agency's avatar at the given size, together with the frame the agency carries.
 */
import type { Agency } from '@/shared/wire/agency';
import { Avatar } from '@/ui/identity/avatar';

export const AgencyFace = ({ agency, size }: { agency: Agency; size: number }) => (
  <Avatar
    size={size}
    uri={agency.avatarUrl}
    label={agency.name}
    avatarFrame={agency.avatarFrame}
    userId={agency.userId}
  />
);
