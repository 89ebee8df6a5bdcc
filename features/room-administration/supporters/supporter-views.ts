import type { ReactNode } from 'react';
import type { RoomContributor } from '@/shared/wire/room-administration';

/** How a ranking shows its people, on the podium and below it. */
export interface SupporterViews {
  amountOf: (person: RoomContributor) => string;
  /** Shows the room in which the person is right now. */
  chipOf?: (person: RoomContributor) => ReactNode;
  onPress: (person: RoomContributor) => void;
}
