/*
 * Hands every parameter of the address to RoomAlias, not only the id.
 */
import { RoomAlias, useTextParams } from '@/features/shell/alias';

export default function RoomsRouteFallback() {
  return <RoomAlias {...useTextParams()} />;
}
