import type { ReactNode } from 'react';
import type { RoomContributor } from '@/shared/wire/room-administration';

/** The props that `Podium` and `SupporterRow` share: how a ranking shows its people. */
export interface SupporterProps {
  amountOf: (person: RoomContributor) => string;
  /** Shows the room in which the person is right now. */
  chipOf?: (person: RoomContributor) => ReactNode;
  onPress: (person: RoomContributor) => void;
}
