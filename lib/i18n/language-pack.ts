import { env } from '@/config/env';
import { isSuccess } from '@/lib/api/error';
import { fetchWithTimeout } from '@/lib/api/http';
import { remember, storage } from '@/lib/mmkv';
import i18n from './i18n';
import { getLanguageMeta, LANGUAGES, type Language } from './languages';
import { type TextTables, withDownloadPage } from './text-tables';

// Languages that ship with the application besides English. They are only loaded when chosen.
const shipped: Record<string, () => Promise<{ tables: TextTables }>> = {
  hi: () => import('./tables/hi'),
  bn: () => import('./tables/bn'),
};

const loadedCodes = new Set(['en']);

/** Whether the texts of a language ship with the application or were loaded since its start. */
export const isPackLoaded = (code: string): boolean => code in shipped || loadedCodes.has(code);

/**
 * Loads the texts of a language and of its fallbacks. Never rejects. Returns false if the language's own texts can't be
 * loaded.
 */
export async function loadLanguagePack(code: string): Promise<boolean> {
  const [own] = await Promise.all([code, ...getLanguageMeta(code).fallback].map(load));
  return own ?? false;
}

/** How long the list of languages waits for the server. */
const LIST_PATIENCE_MS = 5_000;

/** All languages but those whose texts are missing on the server. */
export async function languagesWithTexts(): Promise<Language[]> {
  const answers = await Promise.all(LANGUAGES.map(({ code }) => hasTexts(code)));
  return LANGUAGES.filter((_language, index) => answers[index]);
}

async function hasTexts(code: string): Promise<boolean> {
  if (isPackLoaded(code) || isObject(readCache(code))) return true;
  // Without an answer, the language stays in the list. Its texts can be downloaded at the next start.
  return fetchWithTimeout(packAddress(code), { method: 'HEAD' }, LIST_PATIENCE_MS).then(
    isSuccess,
    () => true,
  );
}

async function load(code: string): Promise<boolean> {
  if (loadedCodes.has(code)) return true;
  try {
    const pack = shipped[code] ? (await shipped[code]()).tables : (readCache(code) ?? (await download(code)));
    if (!isObject(pack)) {
      console.warn(`[i18n loader] Could not load pack for ${code}, falling back to English`);
      return false;
    }
    for (const [namespace, table] of Object.entries(pack)) {
      if (isObject(table)) i18n.addResourceBundle(code, namespace, withDownloadPage(table), true, true);
    }
    loadedCodes.add(code);
    return true;
  } catch (error) {
    console.warn('[i18n loader] Unexpected error loading language pack', code, error);
    return false;
  }
}

const cacheKey = (code: string): string => `tavrio-lang-pack-${code}`;

function readCache(code: string): unknown {
  const cached = storage.getString(cacheKey(code));
  if (!cached) return undefined;
  try {
    return JSON.parse(cached);
  } catch (error) {
    console.warn('[i18n loader] Corrupt cache for', code, error);
    return undefined;
  }
}

const packAddress = (code: string): string => `${env.cdnBaseUrl}/v2/i18n/${code}.1.0.0.json`;

async function download(code: string): Promise<unknown> {
  try {
    const answer = await fetchWithTimeout(packAddress(code));
    if (!isSuccess(answer)) return undefined;
    const pack: unknown = JSON.parse(answer.text);
    if (isObject(pack)) remember(cacheKey(code), answer.text);
    return pack;
  } catch (error) {
    console.warn('[i18n loader] Network fetch failed for', code, error);
    return undefined;
  }
}

const isObject = (value: unknown): value is TextTables[string] => typeof value === 'object' && value !== null;
