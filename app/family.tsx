/*
 * Shows the place "clan" under the address /family.
 */
import { PlaceScreen } from '@/features/shell/place-screen';

export default function FamilyRoute() {
  return <PlaceScreen place="clan" />;
}
