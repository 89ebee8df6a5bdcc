/*
 * Shows the sign-in layout and fetches the code of its next two screens ahead.
 */
import { fetchCodeAhead } from '@/lib/platform/code-loading';

export { AuthLayout as default } from '@/features/auth/auth-layout';

fetchCodeAhead(() => import('./register'));
fetchCodeAhead(() => import('./forgot-password'));
