export { FriendsTabStack as default } from '@/features/shell/tab-stack';

/**
 * A link straight to another screen here still gets the index beneath it.
 */
export const unstable_settings = { initialRouteName: 'index' };
