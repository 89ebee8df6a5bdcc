import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import i18n from '@/lib/i18n/i18n';
import { startTexts } from '@/lib/i18n/language.store';
import { whenIdle } from '@/lib/when-idle';
import { fontAssets } from '@/ui/fonts';

const FONT_WATCHDOG_MS = 1_500;

let loading: Promise<unknown> | undefined;

/**
 * The first screen waits for the fonts of titles and buttons. Only users of Bengali also wait for its fonts, because
 * each one takes time.
 */
const isWantedFirst = (face: string) =>
  face.endsWith('Bold') && (i18n.language === 'bn' || !face.startsWith('BalooDa2'));

const load = (isWanted: (face: string) => boolean) =>
  loadAsync(Object.fromEntries(Object.entries(fontAssets).filter(([face]) => isWanted(face))));

/** Loads the remaining fonts one by one when the application is idle, after the first screen. */
export const loadRemainingFonts = () =>
  whenIdle(async () => {
    for (const next of Object.keys(fontAssets)) await load((face) => face === next).catch(() => {});
  });

/** Called as early as possible: the first screen waits for its fonts and for the texts of its language. */
export function startLoadingFonts(): Promise<unknown> {
  loading ??= Promise.all([load(isWantedFirst), startTexts]);
  return loading;
}

/** True once fonts and texts have loaded or failed, or when they take too long. */
export function useFontsReady() {
  const [ready, setReady] = useState(false);
  useEffect(() => {
    const done = () => setReady(true);
    const watchdog = setTimeout(done, FONT_WATCHDOG_MS);
    startLoadingFonts().then(done, done);
    return () => clearTimeout(watchdog);
  }, []);
  return ready;
}
