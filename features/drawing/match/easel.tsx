import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const WIDEST = 600;

/** The largest 4:3 canvas that fits into the remaining space. */
export function Easel({ children }: { children: ReactNode }) {
  const [place, setPlace] = useState({ width: 0, height: 0 });
  const [wanted, setWanted] = useState(0);
  const width = Math.min(place.width, WIDEST, (place.height * 4) / 3);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        setPlace({ width: layout.width, height: layout.height });
        setWanted(Math.round((Math.min(layout.width, WIDEST) * 3) / 4));
      }}
      style={[styles.easel, { flexBasis: wanted || 270 }]}
    >
      {width > 0 && (
        <View style={[styles.frame, { width, height: Math.round((width * 3) / 4) }]}>{children}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  easel: { alignSelf: 'stretch', flexShrink: 1, minHeight: 140, alignItems: 'center' },
  frame: {
    borderRadius: 14,
    boxShadow: '0px 0px 0px 2px #F3C969, 0px 8px 26px rgba(0, 0, 0, 0.6)',
  },
});
