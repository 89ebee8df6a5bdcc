import { Redirect } from 'expo-router';

export default function ShareWinEventRedirect() {
  return <Redirect href="/share-win" />;
}
