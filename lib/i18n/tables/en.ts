/*
 * Gathers the English texts, one JSON file for each namespace, into a single object. `i18n.ts`
 * imports it statically and passes it to i18next at the start, so English needs no loading. It is
 * the last fallback of the other languages, so a text missing here has nothing left to stand in
 * for it.
 */
import admin from '@/locales/en/admin.json';
import agencies from '@/locales/en/agencies.json';
import auth from '@/locales/en/auth.json';
import bottle from '@/locales/en/bottle.json';
import chat from '@/locales/en/chat.json';
import clans from '@/locales/en/clans.json';
import common from '@/locales/en/common.json';
import cp from '@/locales/en/cp.json';
import draws from '@/locales/en/draws.json';
import emojis from '@/locales/en/emojis.json';
import errors from '@/locales/en/errors.json';
import events from '@/locales/en/events.json';
import friends from '@/locales/en/friends.json';
import games from '@/locales/en/games.json';
import greedy from '@/locales/en/greedy.json';
import ludo from '@/locales/en/ludo.json';
import micWaves from '@/locales/en/micWaves.json';
import moderation from '@/locales/en/moderation.json';
import moments from '@/locales/en/moments.json';
import notifications from '@/locales/en/notifications.json';
import odds from '@/locales/en/odds.json';
import onboarding from '@/locales/en/onboarding.json';
import pk from '@/locales/en/pk.json';
import profile from '@/locales/en/profile.json';
import recharge from '@/locales/en/recharge.json';
import rooms from '@/locales/en/rooms.json';
import season from '@/locales/en/season.json';
import settings from '@/locales/en/settings.json';
import soundboard from '@/locales/en/soundboard.json';
import store from '@/locales/en/store.json';
import themes from '@/locales/en/themes.json';
import vip from '@/locales/en/vip.json';
import wallet from '@/locales/en/wallet.json';

/**
 * The keys also give i18next its list of namespaces. `common` has to stay, as it is the default
 * one: `t('cancel')` looks there. The order has no effect on lookups, and the test against
 * `locales/en` sorts the names before it compares them.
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
