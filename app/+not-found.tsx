import { Alias } from '@/features/shell/alias';

/** A link to nowhere leads home. */
export default function UnknownRoute() {
  return <Alias to="/" />;
}
