/*
 * Turns /agency/42 into /agency?agencyId=42, with the id encoded, or into plain /agency without
 * one.
 */
import { Alias, useTextParams } from '@/features/shell/alias';

export default function AgencyIdRouteFallback() {
  const { id } = useTextParams();
  return <Alias to={id ? `/agency?agencyId=${encodeURIComponent(id)}` : '/agency'} />;
}
