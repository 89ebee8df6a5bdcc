// biome-ignore lint/correctness/useReactNativePlatformComponents: the browser has a file of its own
import { ToastAndroid } from 'react-native';

/** A word of the phone itself at the bottom of the screen, gone after a moment. */
export const showToast = (text: string): void => ToastAndroid.show(text, ToastAndroid.SHORT);
