// The styles of everything on a room's screen. They are created once for each scale.
import { StyleSheet } from 'react-native';
import { barStyles } from './styles/bar-styles';
import { entryStyles } from './styles/entry-styles';
import { keptByScale } from './styles/kept-by-scale';
import { sizesOf } from './styles/sizes';
import { stageStyles } from './styles/stage-styles';

export function createRoomStyles(scale = 1) {
  const sizes = sizesOf(scale);
  return StyleSheet.create({ ...entryStyles(sizes), ...stageStyles(sizes), ...barStyles(sizes) });
}

export type RoomStyles = ReturnType<typeof createRoomStyles>;

export const getRoomStyles = keptByScale(createRoomStyles);
