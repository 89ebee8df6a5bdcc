/*
 * Takes both tokens and the user's id from the address and hands them unchanged to the screen,
 * which does the rest.
 */
import { useLocalSearchParams } from 'expo-router';
import { OAuthCallbackScreen } from '@/features/auth/oauth-callback-screen';

export default function OAuthCallback() {
  const { accessToken, refreshToken, userId } = useLocalSearchParams<Record<string, string>>();
  return <OAuthCallbackScreen accessToken={accessToken} refreshToken={refreshToken} userId={userId} />;
}
