// Finds, downloads and caches pictures, animations and sounds.
export {
  ensureAsset,
  ensureEffect,
  getCachedAssetUri,
  getCachedEffectUri,
  getEffectsCacheDir,
  loadDecryptedAssetDataUri,
} from './cache';
export {
  fetchAssetKey,
  getActiveKid,
  getAssetKey,
  hydrateKeysFromSecureStore,
  isTorvContainer,
  parseTorvHeader,
} from './key-store';
export {
  getAsset,
  getManifest,
  isPlainAsset,
  listAssets,
  refreshAssetManifest,
  resolveAsset,
  resolveAssetRef,
  resolveCosmetic,
  useAsset,
  useAssetRef,
  useAssetStore,
  useCosmetic,
  useListedAsset,
} from './manifest';
export {
  prefetchEffectsOnWifi,
  prefetchGift,
  prefetchLoginEssentials,
  prefetchOnAppStart,
  prefetchUsers,
  prefetchVisibleGiftTab,
  startBackgroundPrefetch,
} from './prefetch';
export { playEncryptedSound, stopEncryptedSound } from './sounds';
export { prewarmTopGifts, TOP_20_GIFT_KEYS } from './top-gifts';
