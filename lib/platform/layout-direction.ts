import { I18nManager } from 'react-native';

/** The direction in which this run of the application started, even if the language has changed since. */
export const isLayoutRTL = (): boolean => I18nManager.isRTL;

/** Sets the direction of the layout. Takes effect at the next start. */
export function setLayoutRTL(rtl: boolean): void {
  I18nManager.allowRTL(rtl);
  I18nManager.forceRTL(rtl);
}

/** For the outermost view. Phones turn the layout themselves. */
export const directionProps = {};

/** For texts without `textAlign`. Phones align them with the layout. */
export const textSide = {};
