import { env } from '@/config/env';
import { RingFallbackIcon } from '@/features/cosmetics/ring-fallback-icon';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import type { CpRing } from '@/shared/wire/social';

export const RingPicture = ({ ring: { name = '', iconUrl }, size }: { ring: CpRing; size: number }) =>
  iconUrl ? (
    <StaticFirstTile
      itemKey={iconUrl}
      category="ring"
      name={name}
      fallbackUrl={/^https?:/.test(iconUrl) ? iconUrl : `${env.cdnBaseUrl}/v2/${iconUrl.replace(/^\/+/, '')}`}
      size={size}
      style={bare}
    />
  ) : (
    <RingFallbackIcon name={name} size={size} />
  );

const bare = { backgroundColor: 'transparent' } as const;
