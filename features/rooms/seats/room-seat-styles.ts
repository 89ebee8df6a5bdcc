import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { colors, hues, typography } from '@/ui/theme';

export const createRoomSeatStyles = perScale((px, font) =>
  StyleSheet.create({
    cell: { alignItems: 'center', marginVertical: px(2), pointerEvents: 'none' },
    disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(30, 20, 50, 0.9)' },
    emptyDisc: {
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(255, 255, 255, 0.15)',
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.18)',
      boxShadow: 'inset 0px 2px 8px rgba(0, 0, 0, 0.28)',
    },
    lockedDisc: { backgroundColor: 'rgba(20, 14, 32, 0.85)' },
    rim: { position: 'absolute', inset: -1.5 },
    mark: {
      position: 'absolute',
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1.5,
      borderColor: colors.background.base,
    },
    reaction: { position: 'absolute', zIndex: 20 },
    reactionPicture: { overflow: 'hidden' },
    gift: { position: 'absolute', zIndex: 30 },
    giftCount: {
      position: 'absolute',
      right: -px(10),
      bottom: -px(6),
      backgroundColor: '#ff2d55',
      borderWidth: 1.5,
      borderColor: hues.white,
      borderRadius: 999,
      paddingHorizontal: px(6),
      minWidth: px(24),
      alignItems: 'center',
    },
    giftCountText: { color: hues.white, fontSize: font(12), fontWeight: '900', fontStyle: 'italic' },
    name: {
      ...typography.caption,
      fontWeight: '600',
      fontSize: font(12),
      lineHeight: font(12) + 4,
      color: colors.text.primary,
      textAlign: 'center',
      marginTop: px(5),
      // In large windows the name is higher than its space. Browsers would cut it off.
      flexShrink: 0,
      textShadowColor: 'rgba(0, 0, 0, 0.85)',
      textShadowOffset: { width: 0, height: 1 },
      textShadowRadius: 3,
    },
  }),
);

export type RoomSeatStyles = ReturnType<typeof createRoomSeatStyles>;
