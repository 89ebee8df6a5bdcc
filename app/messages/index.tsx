import { Redirect } from 'expo-router';

export default function MessagesIndexFallback() {
  return <Redirect href="/(tabs)/messages" />;
}
