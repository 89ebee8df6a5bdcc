import { onDemand } from '@/ui/on-demand';

/** All layouts load at the start, also for who has yet to sign in: the tabs come with the rest of the signed-in home. */
export const TabsLayout = onDemand(() => import('./signed-in').then((code) => code.HomeTabs));
