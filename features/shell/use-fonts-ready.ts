import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import i18n from '@/lib/i18n/i18n';
import { startTexts } from '@/lib/i18n/language.store';
import { whenIdle } from '@/lib/when-idle';
import { fontAssets } from '@/ui/fonts';

const FONT_WATCHDOG_MS = 1_500;

let loading: Promise<unknown> | undefined;

/** Those of titles and buttons, without the Bengali ones for who reads another language. Each takes its time. */
const isWantedFirst = (face: string) =>
  face.endsWith('Bold') && (i18n.language === 'bn' || !face.startsWith('BalooDa2'));

const load = (isWanted: (face: string) => boolean) =>
  loadAsync(Object.fromEntries(Object.entries(fontAssets).filter(([face]) => isWanted(face))));

/** The other faces hold nobody up: they come once the first screen stands, one by one beside its pictures. */
export const loadOtherFaces = () =>
  whenIdle(async () => {
    for (const next of Object.keys(fontAssets)) await load((face) => face === next).catch(() => {});
  });

/** Called as early as possible: the first screen waits for the faces, and for the words of its language. */
export function startLoadingFonts(): Promise<unknown> {
  loading ??= Promise.all([load(isWantedFirst), startTexts]);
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
