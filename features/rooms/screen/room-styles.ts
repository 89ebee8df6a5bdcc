// The styles of everything on a room's screen. They are created once for each scale.
import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { barStyles } from './styles/bar-styles';
import { entryStyles } from './styles/entry-styles';
import { stageStyles } from './styles/stage-styles';

export const createRoomStyles = perScale((s, f, scale) => {
  const sizes = { s, f, scale };
  return StyleSheet.create({ ...entryStyles(sizes), ...stageStyles(sizes), ...barStyles(sizes) });
});

export type RoomStyles = ReturnType<typeof createRoomStyles>;

export const getRoomStyles = createRoomStyles;
