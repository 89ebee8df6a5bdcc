// Opens the exported page that plays the phone's large effects, in a browser instead of the phone's web view.
// It talks to the page through the application's own code.
import { existsSync, readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Page } from '@playwright/test';
import { EffectStage, type StageSign } from '@/modules/effect-stage/effect-stage';
import { assetKey } from '@/sandbox/cdn/container';

const PAGES = resolve(process.env.ANDROID_DIR ?? 'dist/android', 'www.bundle');

interface Message {
  type: string;
  data: { uid: string; actionId: string; args: unknown[] };
}

/** `files` holds the files that the phone would have in its cache. */
export async function openEffectPage(page: Page, files: Map<string, Buffer>): Promise<EffectStage> {
  const name = existsSync(PAGES) && readdirSync(PAGES).find((file) => file.endsWith('.html'));
  if (!name) throw new Error('The page is not there: run `npm run build:android` first.');

  // The timeout is long, because a busy machine may need it.
  const stage = new EffectStage(60_000);
  /** The page's props, as Expo passes them. Functions are passed by their names. */
  const passedProps = () => ({
    props: { ...stage.getState(), keys: { [assetKey.kid]: assetKey.key } },
    names: ['readFile', 'onSign'],
  });
  const say = (type: string, data: object) =>
    page.evaluate((detail) => void dispatchEvent(new CustomEvent('$$dom_event', { detail })), { type, data });

  const actions: Record<string, (argument: never) => unknown> = {
    onSign: (sign: StageSign) => stage.hear(sign),
    readFile(src: string) {
      if (!stage.hearRequest(src)) throw new Error(`No effect named ${src}`);
      return `data:application/octet-stream;base64,${files.get(src)?.toString('base64')}`;
    },
  };
  await page.exposeFunction('tellPhone', async (text: string) => {
    const { type, data } = JSON.parse(text) as Message;
    if (type === '$$dom_ready') await say('$$props', passedProps());
    if (type !== '$$native_action') return;
    const { uid, actionId, args } = data;
    await say('$$native_action_result', { uid, actionId, result: actions[actionId]?.(args[0] as never) });
  });
  // Expo's web view provides this object from the start, with the props of that moment.
  await page.addInitScript((initialProps) => {
    Object.assign(window, {
      ReactNativeWebView: {
        injectedObjectJson: () => JSON.stringify({ EXPO_DOM_HOST_OS: 'android', initialProps }),
        postMessage: (text: string) => void Reflect.get(window, 'tellPhone')(text),
      },
    });
  }, passedProps());
  stage.subscribe(() => void say('$$props', passedProps()));
  await page.goto(pathToFileURL(resolve(PAGES, name)).href);
  return stage;
}
