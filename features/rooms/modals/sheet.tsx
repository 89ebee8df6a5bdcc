// How the entries of the room's tables are written.
import type { ComponentType } from 'react';
import type { WalletBalances } from '@/shared/wire/wallet';
import type { RoomStore } from '@/store/room.store';
import type { RoomModalsState } from '../room-modals.store';
import type { RoomModel } from '../screen/use-room-model';

/** What goes on in the room and shows in sheets. */
type RoomNews = Pick<
  RoomStore,
  | 'activeLeaderboardResult'
  | 'activeLuckyPocket'
  | 'activeSuperRocketRain'
  | 'activeTakeover'
  | 'rocketStatus'
  | 'roomLevelUpEvent'
  | 'seatInvitation'
>;

/** All that the room has to offer to its sheets. */
export interface SheetHost extends RoomModel {
  wallet: Partial<WalletBalances>;
  news: RoomNews;
  /** What the open sheet is about. */
  opened: RoomModalsState;
}

export interface SheetProps {
  host: SheetHost;
  close: () => void;
}

export type WiredSheet = ComponentType<SheetProps>;

/** What a sheet takes, without `visible`: it is there only while it is open. Null keeps it away. */
type PropsOf<Props> = (host: SheetHost, close: () => void) => Omit<Props, 'visible'> | null;

/** A sheet and what the room hands to it. With another `keyOf` it begins anew. */
export function sheet<Props extends object>(
  Sheet: ComponentType<Props>,
  propsOf: PropsOf<Props>,
  keyOf?: (host: SheetHost) => string | undefined,
): WiredSheet {
  return function WiredSheet({ host, close }) {
    const props = propsOf(host, close);
    return props && <Sheet key={keyOf?.(host)} {...(props as Props)} visible />;
  };
}
