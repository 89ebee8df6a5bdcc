import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

// The phone's own feedback. It is short on every phone, and respects the setting for touch vibration. Expo's other
// functions vibrate for 50 ms, and on cheap phones at full strength.

export const feelPress = (): Promise<void> => performAndroidHapticsAsync(AndroidHaptics.Virtual_Key);
export const feelTick = (): Promise<void> => performAndroidHapticsAsync(AndroidHaptics.Clock_Tick);
