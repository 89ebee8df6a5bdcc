import { fetchCodeAhead } from '@/lib/platform/code-loading';

export { TabsLayout as default } from '@/features/shell/tabs-layout';

export const unstable_settings = { initialRouteName: 'index' };

fetchCodeAhead(() => import('../room/[id]'));
