import { formatNumber } from '@/lib/formatters';
import type { BroadcastItem } from '@/store/room.store';

/** The announcement of a banner. Unknown types read like a gift. */
export function broadcastTitle({ type, senderName, giftName, tier, winCoins }: BroadcastItem): string {
  switch (type as string) {
    case 'rocket':
      return `${senderName || 'Tavrio Member'} launched Tier ${tier || 1} Rocket`;
    case 'lucky_bag':
    case 'lucky_pocket':
      return `${senderName || 'Host'} dropped a Lucky Pocket!`;
    case 'big_win':
      return `${senderName || 'User'} won ${formatNumber(winCoins || 0)} coins!`;
    default:
      return `${senderName || 'Tavrio Member'} sent ${giftName || 'Broadcast Gift'}`;
  }
}
