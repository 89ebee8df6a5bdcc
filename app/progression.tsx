/*
 * Shows the place "progression", through the same component as /family and /settings.
 */
import { PlaceScreen } from '@/features/shell/place-screen';

export default function ProgressionRoute() {
  return <PlaceScreen place="progression" />;
}
