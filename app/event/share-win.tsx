/*
 * Sends /event/share-win to /share-win, ahead of the route that takes any event id.
 */
import { Alias } from '@/features/shell/alias';

export default function ShareWinEventRedirect() {
  return <Alias to="/share-win" />;
}
