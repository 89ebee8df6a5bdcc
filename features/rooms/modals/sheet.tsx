// How an entry of the room's table of sheets is written.
import type { ComponentType } from 'react';
import type { RoomModalsState, SheetKey } from '@/features/rooms/room-modals.store';
import type { IconName } from '@/ui/icon';
import { ComingSheet } from '@/ui/sheets/coming-sheet';
import type { RoomModalsProps } from './room-modals-props';

/** All that the room has to offer to its sheets. */
export type SheetHost = RoomModalsProps & { modals: RoomModalsState };

export interface SheetProps {
  host: SheetHost;
  close: () => void;
}

export type RoomSheet = ComponentType<SheetProps>;

/** What a sheet takes, without `visible`: it is there only while it is open. Null keeps it away. */
type PropsOf<Props> = (host: SheetHost, close: () => void) => Omit<Props, 'visible'> | null;

/** A sheet and what the room hands to it. */
export function sheet<Props extends { visible: boolean }>(
  Sheet: ComponentType<Props>,
  propsOf: PropsOf<Props>,
): RoomSheet {
  return function WiredSheet({ host, close }) {
    const props = propsOf(host, close);
    return props && <Sheet {...(props as Props)} visible />;
  };
}

/** Stands in for a sheet that is not built yet. */
export const coming = (title: string, icon: IconName, line: string): RoomSheet =>
  sheet(ComingSheet, (_, onClose) => ({ title, icon, line, onClose }));

export type SheetTable = Record<SheetKey, RoomSheet | null>;
