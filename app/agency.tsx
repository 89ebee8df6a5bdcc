/*
 * Shows the agency screen, which gets no props from the route.
 */
import { AgencyScreen } from '@/features/agencies/agency-screen';

export default function AgencyRoute() {
  return <AgencyScreen />;
}
