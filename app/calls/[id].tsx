import { Alias } from '@/features/shell/alias';

/** Calls have no screen, so links to them open the Social tab. */
export default function CallsRouteFallback() {
  return <Alias to="/(tabs)/friends" />;
}
