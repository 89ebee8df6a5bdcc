/*
 * Redirects to the general event page with the id "halloween": /event/halloween.
 */
import { Redirect } from 'expo-router';

export default function HalloweenEventRedirect() {
  return <Redirect href={{ pathname: '/event/[id]', params: { id: 'halloween' } }} />;
}
