/*
 * Gathers the Hindi texts, one JSON file for each namespace, into a single object. It is imported
 * dynamically when Hindi is loaded, and also for Marathi, which falls back to Hindi before
 * English. A text changed here can therefore show up in Marathi too, wherever the Marathi pack
 * lacks its own.
 */
import admin from '@/locales/hi/admin.json';
import agencies from '@/locales/hi/agencies.json';
import auth from '@/locales/hi/auth.json';
import bottle from '@/locales/hi/bottle.json';
import chat from '@/locales/hi/chat.json';
import clans from '@/locales/hi/clans.json';
import common from '@/locales/hi/common.json';
import cp from '@/locales/hi/cp.json';
import draws from '@/locales/hi/draws.json';
import emojis from '@/locales/hi/emojis.json';
import errors from '@/locales/hi/errors.json';
import events from '@/locales/hi/events.json';
import friends from '@/locales/hi/friends.json';
import games from '@/locales/hi/games.json';
import greedy from '@/locales/hi/greedy.json';
import ludo from '@/locales/hi/ludo.json';
import micWaves from '@/locales/hi/micWaves.json';
import moderation from '@/locales/hi/moderation.json';
import moments from '@/locales/hi/moments.json';
import notifications from '@/locales/hi/notifications.json';
import odds from '@/locales/hi/odds.json';
import onboarding from '@/locales/hi/onboarding.json';
import pk from '@/locales/hi/pk.json';
import profile from '@/locales/hi/profile.json';
import recharge from '@/locales/hi/recharge.json';
import rooms from '@/locales/hi/rooms.json';
import season from '@/locales/hi/season.json';
import settings from '@/locales/hi/settings.json';
import soundboard from '@/locales/hi/soundboard.json';
import store from '@/locales/hi/store.json';
import themes from '@/locales/hi/themes.json';
import vip from '@/locales/hi/vip.json';
import wallet from '@/locales/hi/wallet.json';

/**
 * The loader walks through these entries and adds each table under its key, so the keys have to
 * match the namespaces of the English tables for a lookup to find the Hindi text. A key without a
 * file of that name in `locales/hi`, or the reverse, fails the test.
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
