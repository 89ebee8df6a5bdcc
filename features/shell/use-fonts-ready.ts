import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import { startTexts } from '@/lib/i18n/language.store';
import { fontAssets } from '@/ui/fonts';

const FONT_WATCHDOG_MS = 1_500;

let loading: Promise<unknown> | undefined;

/** Called as early as possible: the first screen waits for the faces, and for the words of its language. */
export function startLoadingFonts(): Promise<unknown> {
  loading ??= Promise.all([loadAsync(fontAssets), startTexts]);
  return loading;
}

/** True once the display faces and the words are there, have failed, or have taken too long to wait for. */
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
