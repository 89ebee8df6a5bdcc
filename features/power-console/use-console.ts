// What the console holds, and when it is loaded. Everything lives as long as the screen.
import { useEffect, useState } from 'react';
import { useDebounced } from '@/hooks/use-debounced';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { failureText, isOpenQuestion } from '@/lib/server-error';
import { useEvent } from '@/lib/use-event';
import type {
  AgencyApplication,
  BanEscalation,
  RegionalOfficial,
  RegionalRoom,
  RegionMeta,
  RegionStats,
} from '@/shared/wire/power-console';
import {
  getPowerConsoleMeta,
  getRegionalStats,
  listRegionalActiveRooms,
  listRegionalAgencyRequests,
  listRegionalStaff,
  listRegionalUsers,
  listSupervisorBanRequests,
} from './api';
import { listIn, NO_CITIZENS, renewed, withPage } from './region';
import type { CitizenSort } from './tabs/citizens';
import { useLoaded } from './use-loaded';

const PAGE_SIZE = 20;
/** So long somebody may pause while typing a name. */
const TYPING_MS = 250;

/**
 * Each tab but "whales" has a branch in loadTab that fetches its rows.
 */
export type ConsoleTab = 'citizens' | 'staff' | 'whales' | 'patrol' | 'escalations' | 'agencies';

/** What decides over the list of a tab. */
interface View {
  tab: ConsoleTab;
  /**
   * Undefined until the user has chosen a country or the first meta answer has named one.
   */
  country?: string;
  search: string;
  sort: CitizenSort;
}

interface Region {
  meta: RegionMeta | null;
  stats: RegionStats | null;
}

/**
 * Two effects drive the loading: one fetches the region when the country changes, the other
 * fetches the list of the open tab when anything in the view changes. Each list has a useLoaded of
 * its own, so a load in one tab never makes the answer of another one count as outdated.
 */
export function useConsole() {
  const region = useLoaded<Region>({ meta: null, stats: null });
  const citizens = useLoaded(NO_CITIZENS);
  const staff = useLoaded<RegionalOfficial[]>([]);
  const rooms = useLoaded<RegionalRoom[]>([]);
  const escalations = useLoaded<BanEscalation[]>([]);
  const agencies = useLoaded<AgencyApplication[]>([]);

  const [failure, setFailure] = useState<{ text: string; isRefusal: boolean } | null>(null);
  // Becomes false when the first loadMeta ends, whether it worked or not, and never returns to
  // true.
  const [isStarting, setStarting] = useState(true);
  const [refreshing, setRefreshing] = useState(false);
  const [chosenCountry, chooseCountry] = useState<string>();
  const [tab, setTab] = useState<ConsoleTab>('citizens');
  const [text, setText] = useState('');
  const [sort, setSort] = useState<CitizenSort>('recharge');
  // Trimmed after the pause, so a space typed at the end gives the same string and starts no new
  // search.
  const search = useDebounced(text, TYPING_MS).trim();
  const { meta } = region.value;
  // The user's choice wins over the country in the answer. At the start both are undefined; once
  // the first answer names a country, this value changes and both effects run again with it.
  const country = chosenCountry ?? meta?.country;
  const view: View = { tab, country, search, sort };

  const loadMeta = useEvent(async (wanted?: string) => {
    setFailure(null);
    // load hands back an error only if no newer load has begun, so a failure for a country that
    // was left in the meantime shows no message.
    const error = await region.load(async () => {
      // The statistics are optional: their failure becomes undefined, and the ones loaded before
      // are kept. A failure of the meta request fails the whole load.
      const [answer, stats] = await Promise.all([
        getPowerConsoleMeta(wanted),
        getRegionalStats(wanted).catch(() => undefined),
      ]);
      if (!answer) throw new Error(t('errors:serverError'));
      return (before) => ({ meta: answer, stats: stats ?? before.stats });
    });
    setStarting(false);
    if (!error) return;
    const message = failureText(error, 'Unable to access Power Console');
    setFailure({ text: message, isRefusal: !isOpenQuestion(error) });
    // Without a region the whole screen says so.
    if (meta) AppAlert.alert('Permission Error', message);
  });

  const askCitizens = (page: number, wanted: View) =>
    listRegionalUsers({
      page,
      pageSize: PAGE_SIZE,
      search: wanted.search,
      sortBy: wanted.sort,
      country: wanted.country,
    });
  const loadCitizens = (page: number, wanted: View = view) =>
    citizens.load(async () => {
      const answer = await askCitizens(page, wanted);
      // The page is merged into the list as it is when the answer arrives, not as it was when the
      // request left.
      return (before) => withPage(before, page, answer);
    });
  /** Whoever was changed may stand on a page far above the last one. */
  const renewCitizen = (userId: string) =>
    citizens.load(async () => {
      const place = citizens.value.rows.findIndex(({ _id }) => _id === userId);
      // Finds the page that holds the row: index 45 gives floor(45 / 20) + 1 = 3. A user who isn't
      // in the list has index -1, which is raised to 0 and so gives page 1.
      const answer = await askCitizens(Math.floor(Math.max(0, place) / PAGE_SIZE) + 1, view);
      return (before) => renewed(before, answer);
    });

  const loadTab = useEvent(async (wanted: View) => {
    const { country: where } = wanted;
    if (wanted.tab === 'citizens') await loadCitizens(1, wanted);
    if (wanted.tab === 'staff')
      await staff.load(async () => {
        const answer = await listRegionalStaff(where);
        return () => listIn(answer, 'staff');
      });
    if (wanted.tab === 'patrol')
      await rooms.load(async () => {
        const answer = await listRegionalActiveRooms(where);
        return () => listIn(answer, 'rooms');
      });
    if (wanted.tab === 'escalations')
      await escalations.load(async () => {
        const answer = await listSupervisorBanRequests();
        return () => listIn(answer, 'requests');
      });
    if (wanted.tab === 'agencies')
      await agencies.load(async () => {
        const answer = await listRegionalAgencyRequests({ country: where });
        // A missing answer, or one whose requests are not an array, counts as an empty list.
        return () => (Array.isArray(answer?.requests) ? answer.requests : []);
      });
  });

  // `void` drops the promise, because React takes whatever an effect returns for its cleanup
  // function.
  useEffect(() => void loadMeta(country), [country]);
  // The parts are listed one by one since `view` is a new object on each render and would start a
  // load every time.
  useEffect(() => void loadTab({ tab, country, search, sort }), [tab, country, search, sort]);

  return {
    ...region.value,
    failure,
    isStarting,
    country,
    chooseCountry,
    tab,
    setTab,
    text,
    setText,
    sort,
    setSort,
    citizens,
    staff,
    rooms,
    escalations,
    agencies,
    refreshing,
    // load returns errors instead of throwing them, so a failed request still gets to the line
    // that ends the refreshing.
    refresh: async () => {
      setRefreshing(true);
      await loadMeta(country);
      await loadTab(view);
      setRefreshing(false);
    },
    // Takes the text directly, because the view may still hold the search from before the typing
    // pause.
    searchNow: () => loadCitizens(1, { ...view, search: text.trim() }),
    loadMore: () => {
      const { page, totalPages } = citizens.value;
      // The end of the list can be reached repeatedly. The check on isLoading keeps a second
      // request from overtaking a page or a search that is still on its way.
      if (page < totalPages && !citizens.isLoading) void loadCitizens(page + 1);
    },
    /** After something was done to somebody. */
    renew: (userId: string) => {
      void loadMeta(country);
      if (tab === 'citizens') void renewCitizen(userId);
      else if (tab === 'staff') void loadTab(view);
    },
    reload: () => loadTab(view),
  };
}
