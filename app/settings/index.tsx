/*
 * Shows the place "settings"; the more specific settings pages have their own routes.
 */
import { PlaceScreen } from '@/features/shell/place-screen';

export default function SettingsRoute() {
  return <PlaceScreen place="settings" />;
}
