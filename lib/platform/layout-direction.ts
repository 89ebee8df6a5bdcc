import { I18nManager } from 'react-native';

/** How this run of the application is laid out, whatever language was chosen since. */
export const isLayoutRTL = (): boolean => I18nManager.isRTL;

/** Sets the direction of the interface from the next start on. */
export function setLayoutRTL(rtl: boolean): void {
  I18nManager.allowRTL(rtl);
  I18nManager.forceRTL(rtl);
}

/** For the outermost view: the phone turns the layout by itself. */
export const directionProps = {};

/** For texts that name no side: the phone begins every line where the layout begins. */
export const textSide = {};
