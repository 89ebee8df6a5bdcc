import { Redirect } from 'expo-router';
import { lazy } from 'react';

// Only in development: in a built client, this page would make every start load the games' code.
const Page = __DEV__
  ? lazy(() => import('@/features/table-games/table-gallery'))
  : () => <Redirect href="/" />;

/** The form and the lobby of every game at a table: `?game=pool`, `?game=viru&lobby&players=3`. */
export default function TablesRoute() {
  return <Page />;
}
