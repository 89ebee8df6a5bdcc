import { BackHandler } from 'react-native';

/** Closes the application. What takes effect from the next start on is there when the user opens it again. */
export const exitApp = (): void => BackHandler.exitApp();
