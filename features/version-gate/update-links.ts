/*
 * Sends the user to a place where the update can be had: the store app, its web page or the
 * website. The functions pick the first non-empty address from the policy with `||`, so an empty
 * string counts as missing, and hand it to `open`.
 */
import { Linking } from 'react-native';
import { env, isPlayBuild } from '@/config/env';
import type { VersionPolicy } from './version-policy';

const PACKAGE = 'com.tavrio.app';
const STORE_PAGE = `https://play.google.com/store/apps/details?id=${PACKAGE}`;
const STORE_APP = `market://details?id=${PACKAGE}`;

const open = (address: string, fallback?: string): void => {
  // The fallback is tried only once the first address is rejected. A second rejection is
  // swallowed, so callers learn of neither.
  Linking.openURL(address).catch(() => fallback && Linking.openURL(fallback).catch(() => {}));
};

export const openPlayStoreLink = (policy: VersionPolicy): void =>
  open(policy.storeUrls?.android || STORE_PAGE, STORE_PAGE);

export const openWebsiteDownloadLink = (policy: VersionPolicy): void =>
  open(policy.downloadWebsiteUrl || policy.updateUrl || `${env.webBaseUrl}/download-android`);

/** Opens the store or the website, depending on where this build came from. Not used yet. */
export const openUpdateLink = (policy: VersionPolicy): void =>
  isPlayBuild
    ? open(policy.storeUrl || policy.storeUrls?.android || STORE_APP, STORE_PAGE)
    : openWebsiteDownloadLink(policy);

/**
 * Does nothing if the policy has neither address: there is no built-in one here.
 */
export function openStore(policy: VersionPolicy): void {
  const address = policy.updateUrl || policy.storeUrls?.android;
  if (address) open(address);
}
