import { Alias } from '@/features/shell/alias';

/** Unknown links open the home screen. */
export default function UnknownRoute() {
  return <Alias to="/" />;
}
