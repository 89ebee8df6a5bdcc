// How the entries of the room's tables are written.
import type { ComponentType } from 'react';
import {
  type MatchSelection,
  type RoomModalsState,
  type SheetKey,
  useRoomModalsStore,
} from '@/features/rooms/room-modals.store';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomModalsProps } from './room-modals-props';

/** All that the room has to offer to its sheets. */
export interface SheetHost extends RoomModalsProps {
  modals: RoomModalsState;
  /** Who can be called to a game or chosen from a list: the people in the room, else those on its seats. */
  roomMembers: UserIdentity[];
  isBlindDateOpen: boolean;
  setBlindDateOpen: (isOpen: boolean) => void;
}

export interface SheetProps {
  host: SheetHost;
  close: () => void;
}

export type RoomSheet = ComponentType<SheetProps>;

/** What a sheet takes, without `visible`: it is there only while it is open. Null keeps it away. */
type PropsOf<Props> = (host: SheetHost, close: () => void) => Omit<Props, 'visible'> | null;

/** A sheet and what the room hands to it. With another `keyOf` it begins anew. */
export function sheet<Props extends object>(
  Sheet: ComponentType<Props>,
  propsOf: PropsOf<Props>,
  keyOf?: (host: SheetHost) => string | undefined,
): RoomSheet {
  return function WiredSheet({ host, close }) {
    const props = propsOf(host, close);
    return props && <Sheet key={keyOf?.(host)} {...(props as Props)} visible />;
  };
}

export interface TableGameProps {
  visible: boolean;
  roomId: string;
  roomMembers: UserIdentity[];
  walletCoins: number;
  initialMatchId: string | null;
  autoJoin: boolean;
  onClose: () => void;
}

/** A game at a table. It opens on the chosen match, which is forgotten when it closes. */
export const tableGame = (Game: ComponentType<TableGameProps>, match: MatchSelection): RoomSheet =>
  sheet(Game, ({ room, roomMembers, wallet, modals }, close) => ({
    roomId: room._id,
    roomMembers,
    walletCoins: wallet.goldCoins,
    initialMatchId: modals[match],
    autoJoin: modals[match] !== null && modals[match] === modals.joinedOnArrivalId,
    onClose() {
      close();
      useRoomModalsStore.setState({ [match]: null, joinedOnArrivalId: null });
    },
  }));

interface LuckyGameProps {
  visible: boolean;
  walletCoins?: number;
  onClose: () => void;
}

/** A game against chance, played for gold. */
export const luckyGame = (Game: ComponentType<LuckyGameProps>): RoomSheet =>
  sheet(Game, ({ wallet }, onClose) => ({ walletCoins: wallet.goldCoins, onClose }));

export type SheetTable = Record<SheetKey, RoomSheet | null>;
