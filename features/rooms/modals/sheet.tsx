// Helpers for the tables of sheets and overlays.
import type { ComponentType } from 'react';
import type { WalletBalances } from '@/shared/wire/wallet';
import type { RoomStore } from '@/store/room.store';
import type { RoomModalsState } from '../room-modals.store';
import type { RoomModel } from '../screen/use-room-model';

/** The parts of the room's state that sheets show. */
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

/** Everything that the room offers to its sheets. */
export interface SheetHost extends RoomModel {
  wallet: Partial<WalletBalances>;
  news: RoomNews;
  /** Includes the user, seat or match that the sheet is about. */
  opened: RoomModalsState;
}

export interface SheetProps {
  host: SheetHost;
  close: () => void;
}

export type WiredSheet = ComponentType<SheetProps>;

/** The sheet's props without `visible`, because it is mounted only while it is open. Null hides it. */
type PropsOf<Props> = (host: SheetHost, close: () => void) => Omit<Props, 'visible'> | null;

/** Connects a sheet to the room. When the result of `keyOf` changes, the sheet starts afresh. */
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
