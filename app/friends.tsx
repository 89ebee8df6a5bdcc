/*
 * Leads to the friends tab and keeps a wish to see requests: both ?requests=true and ?tab=requests
 * become ?requests=true.
 */
import { Alias, useTextParams } from '@/features/shell/alias';

export default function FriendsRouteFallback() {
  const { requests, tab } = useTextParams();
  const isAboutRequests = requests === 'true' || tab === 'requests';
  return <Alias to={`/(tabs)/friends${isAboutRequests ? '?requests=true' : ''}`} />;
}
