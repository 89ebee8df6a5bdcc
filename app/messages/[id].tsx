import { Redirect } from 'expo-router';

export default function MessageRouteFallback() {
  return <Redirect href="/(tabs)/messages" />;
}
