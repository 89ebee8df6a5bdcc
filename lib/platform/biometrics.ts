import { authenticateAsync, hasHardwareAsync, isEnrolledAsync } from 'expo-local-authentication';

/**
 * Asks whoever holds the phone to prove that it is theirs: by finger, face or screen lock. Anything but a passed check
 * is false, also a phone that cannot ask and a prompt that fails.
 */
export async function confirmOwner(promptMessage: string, fallbackLabel: string): Promise<boolean> {
  try {
    if (!(await hasHardwareAsync()) || !(await isEnrolledAsync())) return false;
    return (await authenticateAsync({ promptMessage, fallbackLabel })).success;
  } catch {
    return false;
  }
}
