import { onDemand } from '@/ui/on-demand';

let fetchFirstTab: () => Promise<unknown> = async () => {};

/** Sets how to load the first tab's screen. If it were loaded later, the tab would be empty for a moment. */
export const provideFirstTab = (fetchTab: () => Promise<unknown>) => {
  fetchFirstTab = fetchTab;
};

/**
 * The layout file is part of the first bundle. The tabs themselves load with the code for signed-in users.
 */
export const TabsLayout = onDemand(async () => {
  const [{ HomeTabs }] = await Promise.all([import('./signed-in'), fetchFirstTab()]);
  return HomeTabs;
});
