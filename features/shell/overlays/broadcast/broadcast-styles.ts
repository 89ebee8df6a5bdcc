import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { colors, hues } from '@/ui/theme';

export const createGlobalGiftBroadcastStyles = perScale((px, font) =>
  StyleSheet.create({
    place: {
      position: 'absolute',
      left: 0,
      right: 0,
      alignItems: 'center',
      zIndex: 100000,
      pointerEvents: 'box-none',
    },
    artwork: {
      position: 'absolute',
      top: 0,
      left: 0,
      width: '100%',
      height: '100%',
      // Ignores the mouse. Otherwise, a browser would start to drag the image.
      pointerEvents: 'none',
    },
    row: { position: 'absolute', top: 0, right: px(18), flexDirection: 'row', alignItems: 'center' },
    rocketRow: { right: px(36) },
    texts: { flex: 1, marginRight: px(10) },
    title: {
      fontSize: font(12.5, 11),
      lineHeight: font(12.5, 11) + 5,
      fontWeight: '900',
      color: colors.text.bright,
      textShadowColor: 'rgba(0, 0, 0, 0.65)',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 3,
    },
    subtitle: {
      marginTop: px(2),
      fontSize: font(10.5, 8),
      lineHeight: font(10.5, 8) + 4,
      fontWeight: '700',
      color: colors.accent.brightGold,
    },
    join: {
      paddingHorizontal: px(10),
      paddingVertical: px(5),
      borderRadius: 99,
      backgroundColor: hues.gold.pure,
    },
    joinText: { fontSize: font(10, 8), lineHeight: font(10, 8) + 3, fontWeight: '900', color: colors.onGold },
  }),
);

export const getGlobalGiftBroadcastStyles = createGlobalGiftBroadcastStyles;
