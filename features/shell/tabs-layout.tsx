import { onDemand } from '@/ui/on-demand';

let fetchFirstTab: () => Promise<unknown> = async () => {};

/** Names the code of the tab shown first. A tab that opens before its code stays empty for a third of a second. */
export const provideFirstTab = (fetchTab: () => Promise<unknown>) => {
  fetchFirstTab = fetchTab;
};

/** All layouts load at the start, also for who has yet to sign in: the tabs come with the rest of the signed-in home. */
export const TabsLayout = onDemand(async () => {
  const [{ HomeTabs }] = await Promise.all([import('./signed-in'), fetchFirstTab()]);
  return HomeTabs;
});
