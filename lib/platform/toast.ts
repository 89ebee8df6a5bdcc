// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { ToastAndroid } from 'react-native';

/** Shows a short message of the phone's own kind at the bottom of the screen. */
export const showToast = (text: string): void => ToastAndroid.show(text, ToastAndroid.SHORT);
