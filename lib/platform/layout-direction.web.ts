import { I18nManager } from 'react-native';
import { isRTL, mapDeviceLocaleToLanguage } from '../i18n/languages';
import { deviceLanguage } from './locale';

const KEY = 'tavrio-layout-rtl';

const stored = window.localStorage.getItem(KEY);
const rtl = stored === null ? isRTL(mapDeviceLocaleToLanguage(deviceLanguage())) : stored === 'true';
document.documentElement.dir = rtl ? 'rtl' : 'ltr';
// The browser's form of React Native always answers "left to right"; widgets and libraries ask it.
const constants = { ...I18nManager.getConstants(), isRTL: rtl };
I18nManager.getConstants = () => constants;

/** How this run of the application is laid out, whatever language was chosen since. */
export const isLayoutRTL = (): boolean => rtl;

export function setLayoutRTL(value: boolean): void {
  try {
    window.localStorage.setItem(KEY, String(value));
  } catch {
    // A full browser keeps the language no better: both begin as they were.
  }
}

/** For the outermost view: without it, spaces at the start and end of things stay on their left-to-right sides. */
export const directionProps = { dir: rtl ? 'rtl' : 'ltr' };

/** For texts that name no side: the browser would put a name on the side of its script, away from its picture. */
export const textSide = { textAlign: rtl ? 'right' : 'left' } as const;
