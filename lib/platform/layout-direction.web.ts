import { I18nManager } from 'react-native';
import { isRTL, mapDeviceLocaleToLanguage } from '../i18n/languages';
import { deviceLanguage } from './locale';

const KEY = 'tavrio-layout-rtl';

const stored = window.localStorage.getItem(KEY);
const rtl = stored === null ? isRTL(mapDeviceLocaleToLanguage(deviceLanguage())) : stored === 'true';
document.documentElement.dir = rtl ? 'rtl' : 'ltr';
// react-native-web always says "left to right". Components and libraries read the direction here.
const constants = { ...I18nManager.getConstants(), isRTL: rtl };
I18nManager.getConstants = () => constants;

/** The direction in which this run of the application started, even if the language has changed since. */
export const isLayoutRTL = (): boolean => rtl;

export function setLayoutRTL(value: boolean): void {
  try {
    window.localStorage.setItem(KEY, String(value));
  } catch {
    // Without storage the language isn't kept either, so both stay as they were.
  }
}

/** For the outermost view. Without it, margins and paddings at the start and end aren't mirrored. */
export const directionProps = { dir: rtl ? 'rtl' : 'ltr' };

/** For texts without `textAlign`: the browser would align each by its script, away from its picture. */
export const textSide = { textAlign: rtl ? 'right' : 'left' } as const;
