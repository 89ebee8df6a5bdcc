import { Redirect } from 'expo-router';
import { lazy } from 'react';

// Only from the bundler: in a built client this page would move the games' code into what every start loads.
const Page = __DEV__
  ? lazy(() => import('@/features/table-games/table-gallery'))
  : () => <Redirect href="/" />;

/** The form and the lobby of every game at a table: `?game=pool`, `?game=viru&lobby&players=3`. */
export default function TablesRoute() {
  return <Page />;
}
