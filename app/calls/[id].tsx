import { Alias } from '@/features/shell/alias';

export default function CallsRouteFallback() {
  return <Alias to="/(tabs)/friends" />;
}
