/*
 * Gathers the Bengali texts, one JSON file for each namespace, into a single object.
 * `language-pack.ts` imports this module dynamically when Bengali is loaded, then hands the tables
 * to i18next one by one. A text that is missing here is taken from English, the only fallback of
 * Bengali.
 */
import admin from '@/locales/bn/admin.json';
import agencies from '@/locales/bn/agencies.json';
import auth from '@/locales/bn/auth.json';
import bottle from '@/locales/bn/bottle.json';
import chat from '@/locales/bn/chat.json';
import clans from '@/locales/bn/clans.json';
import common from '@/locales/bn/common.json';
import cp from '@/locales/bn/cp.json';
import draws from '@/locales/bn/draws.json';
import emojis from '@/locales/bn/emojis.json';
import errors from '@/locales/bn/errors.json';
import events from '@/locales/bn/events.json';
import friends from '@/locales/bn/friends.json';
import games from '@/locales/bn/games.json';
import greedy from '@/locales/bn/greedy.json';
import ludo from '@/locales/bn/ludo.json';
import micWaves from '@/locales/bn/micWaves.json';
import moderation from '@/locales/bn/moderation.json';
import moments from '@/locales/bn/moments.json';
import notifications from '@/locales/bn/notifications.json';
import odds from '@/locales/bn/odds.json';
import onboarding from '@/locales/bn/onboarding.json';
import pk from '@/locales/bn/pk.json';
import profile from '@/locales/bn/profile.json';
import recharge from '@/locales/bn/recharge.json';
import rooms from '@/locales/bn/rooms.json';
import season from '@/locales/bn/season.json';
import settings from '@/locales/bn/settings.json';
import soundboard from '@/locales/bn/soundboard.json';
import store from '@/locales/bn/store.json';
import themes from '@/locales/bn/themes.json';
import vip from '@/locales/bn/vip.json';
import wallet from '@/locales/bn/wallet.json';

/**
 * Each key becomes the namespace in front of the colon, as in `errors:network`, so renaming one
 * breaks the lookups that use it. A test compares the keys with the file names in `locales/bn`: a
 * new JSON file needs both an import and an entry here.
 */
export const tables = {
  common,
  errors,
  auth,
  onboarding,
  rooms,
  wallet,
  profile,
  friends,
  chat,
  store,
  vip,
  games,
  draws,
  greedy,
  ludo,
  notifications,
  settings,
  agencies,
  clans,
  admin,
  moderation,
  events,
  moments,
  pk,
  odds,
  recharge,
  themes,
  emojis,
  micWaves,
  cp,
  season,
  bottle,
  soundboard,
};
