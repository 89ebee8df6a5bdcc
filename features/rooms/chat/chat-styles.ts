import { StyleSheet } from 'react-native';
import { perScale } from '@/ui/per-scale';
import { colors, hues, radii, spacing } from '@/ui/theme';

/** Space for the room's floating buttons. */
const CHAT_RIGHT_GUTTER = 84;

const GOLD = colors.accent.gold;
const SHADE = {
  textShadowColor: 'rgba(0, 0, 0, 0.8)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 3,
};

export const createRoomChatStreamStyles = perScale((px, font) => {
  const pill = {
    alignSelf: 'flex-start' as const,
    flexDirection: 'row' as const,
    // A gap instead of a space character, which gets lost between texts of different directions.
    gap: px(5),
    maxWidth: '100%' as const,
    paddingVertical: px(4),
    paddingHorizontal: px(11),
    borderRadius: px(14),
    borderWidth: 1,
  };
  const chip = {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    height: font(9.5) + 6,
    gap: 2,
    paddingHorizontal: 5,
    borderRadius: radii.pill,
  };
  const small = { fontSize: font(11), lineHeight: font(11) + 5 };
  return StyleSheet.create({
    list: { paddingStart: px(spacing.md), paddingEnd: px(CHAT_RIGHT_GUTTER), paddingVertical: px(1) },
    // Padding instead of a margin, so that the list includes it in the row's height.
    row: { paddingVertical: px(3) },

    newest: {
      position: 'absolute',
      bottom: px(6),
      alignSelf: 'center',
      paddingVertical: px(6),
      paddingHorizontal: px(16),
      borderRadius: radii.pill,
      backgroundColor: GOLD,
      boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.5)',
    },
    newestText: { ...small, fontWeight: '800', color: hues.brown[800] },

    message: { flexDirection: 'row', alignItems: 'flex-start', gap: px(9) },
    avatar: { paddingTop: px(2) },
    body: { flex: 1, alignItems: 'flex-start', gap: px(4) },
    header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: px(5), rowGap: 2 },
    name: {
      maxWidth: px(120),
      fontSize: font(12),
      lineHeight: font(12) + 5,
      fontWeight: '800',
      color: hues.lilac[100],
      ...SHADE,
    },
    crown: { fontSize: font(12), lineHeight: font(12) + 5 },
    noticeBadge: { ...chip, backgroundColor: 'rgba(16, 58, 92, 0.8)' },
    noticeText: { fontSize: font(9.5), lineHeight: font(9.5) + 4, fontWeight: '800', color: hues.sky[300] },
    gender: { ...chip, backgroundColor: 'rgba(16, 58, 92, 0.8)' },
    female: { backgroundColor: 'rgba(98, 34, 76, 0.8)' },
    genderText: { fontSize: font(8), lineHeight: font(8) + 4, fontWeight: '800', color: '#e0f2fe' },
    femaleText: { color: '#fce7f3' },

    bubble: { alignSelf: 'flex-start', maxWidth: '100%' },
    plainBubble: {
      paddingVertical: px(7),
      paddingHorizontal: px(13),
      borderRadius: px(16),
      borderStartStartRadius: px(4),
      borderWidth: 1,
      borderColor: 'rgba(255, 200, 77, 0.28)',
      backgroundColor: 'rgba(34, 14, 58, 0.8)',
    },
    text: { fontSize: font(12.5), lineHeight: font(12.5) + 6, color: hues.white, ...SHADE },
    skinnedText: { fontSize: font(12.5), lineHeight: font(12.5) + 6 },

    system: { ...pill, borderColor: 'rgba(255, 255, 255, 0.12)', backgroundColor: 'rgba(8, 5, 20, 0.6)' },
    systemName: { ...small, maxWidth: px(120), fontWeight: '700', color: '#4fc3f7' },
    systemText: { ...small, flexShrink: 1, color: 'rgba(255, 255, 255, 0.8)' },
    takeover: { borderColor: GOLD, backgroundColor: 'rgba(62, 38, 4, 0.78)' },
    takeoverName: { fontWeight: '900', color: GOLD },
    takeoverText: { fontWeight: '700', color: '#fff2cc' },
    gift: {
      borderColor: 'rgba(244, 114, 182, 0.6)',
      backgroundColor: 'rgba(66, 14, 52, 0.76)',
      boxShadow: '0px 0px 12px rgba(244, 114, 182, 0.22)',
    },
    giftName: { fontWeight: '800', color: hues.pink[400] },
    giftText: { fontSize: font(11.5), lineHeight: font(11.5) + 5, fontWeight: '700', color: '#fed7aa' },

    lucky: {
      alignItems: 'center',
      borderColor: 'rgba(250, 204, 21, 0.55)',
      backgroundColor: 'rgba(40, 14, 74, 0.8)',
    },
    outcome: { flexDirection: 'row', alignItems: 'center', gap: px(4) },
    outcomeText: { fontSize: font(14), lineHeight: font(14) + 6, fontWeight: '900', color: hues.yellow[400] },
  });
});

export type ChatStyles = ReturnType<typeof createRoomChatStreamStyles>;

export const getRoomChatStreamStyles = createRoomChatStreamStyles;
