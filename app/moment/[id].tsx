import { Alias, useTextParams } from '@/features/shell/alias';

/** The address under which moments are shared. */
export default function SharedMomentRoute() {
  const { id = '' } = useTextParams();
  return <Alias to={`/moments/${encodeURIComponent(id)}`} />;
}
