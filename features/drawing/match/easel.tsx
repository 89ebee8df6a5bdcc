/*
 * Measures the slot that the layout gives it, then centers a frame of the right proportions in it
 * and puts the children inside.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const MAX_WIDTH = 600;

/** The largest 4:3 canvas that fits into the remaining space. */
export function Easel({ children }: { children: ReactNode }) {
  // Zero until the first layout, which keeps the children unmounted until there is a real size for
  // them.
  const [space, setSpace] = useState({ width: 0, height: 0 });
  const [wantedHeight, setWantedHeight] = useState(0);
  // The last term is the width that the height allows. A space of 400 by 240 gives min(400, 600,
  // 320) = 320, and so a frame of 320 by 240.
  const width = Math.min(space.width, MAX_WIDTH, (space.height * 4) / 3);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        setSpace({ width: layout.width, height: layout.height });
        // Depends on the width alone, so the height it asks for can't feed back into itself. A
        // width of 400 asks for 300, which flexShrink may still reduce.
        setWantedHeight(Math.round((Math.min(layout.width, MAX_WIDTH) * 3) / 4));
      }}
      style={[styles.easel, { flexBasis: wantedHeight || 270 }]}
    >
      {width > 0 && (
        <View style={[styles.frame, { width, height: Math.round((width * 3) / 4) }]}>{children}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  easel: { alignSelf: 'stretch', flexShrink: 1, minHeight: 100, alignItems: 'center' },
  frame: {
    borderRadius: 14,
    boxShadow: '0px 0px 0px 2px #F3C969, 0px 8px 26px rgba(0, 0, 0, 0.6)',
  },
});
