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

export const createRoomChatStreamStyles = perScale((s, f) => {
  const pill = {
    alignSelf: 'flex-start' as const,
    flexDirection: 'row' as const,
    // A gap instead of a space character, which gets lost between texts of different directions.
    gap: s(5),
    maxWidth: '100%' as const,
    paddingVertical: s(4),
    paddingHorizontal: s(11),
    borderRadius: s(14),
    borderWidth: 1,
  };
  const chip = {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    height: f(9.5) + 6,
    gap: 2,
    paddingHorizontal: 5,
    borderRadius: radii.pill,
  };
  const small = { fontSize: f(11), lineHeight: f(11) + 5 };
  return StyleSheet.create({
    list: { paddingStart: s(spacing.md), paddingEnd: s(CHAT_RIGHT_GUTTER), paddingVertical: s(4) },
    // Padding instead of a margin, so that the list includes it in the row's height.
    row: { paddingVertical: s(3) },

    newest: {
      position: 'absolute',
      bottom: s(6),
      alignSelf: 'center',
      paddingVertical: s(6),
      paddingHorizontal: s(16),
      borderRadius: radii.pill,
      backgroundColor: GOLD,
      boxShadow: '0px 4px 14px rgba(0, 0, 0, 0.5)',
    },
    newestText: { ...small, fontWeight: '800', color: hues.brown[800] },

    message: { flexDirection: 'row', alignItems: 'flex-start', gap: s(9) },
    avatar: { paddingTop: s(2) },
    body: { flex: 1, alignItems: 'flex-start', gap: s(4) },
    header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: s(5), rowGap: 2 },
    name: {
      maxWidth: s(120),
      fontSize: f(12),
      lineHeight: f(12) + 5,
      fontWeight: '800',
      color: hues.lilac[100],
      ...SHADE,
    },
    crown: { fontSize: f(12), lineHeight: f(12) + 5 },
    noticeBadge: { ...chip, backgroundColor: 'rgba(16, 58, 92, 0.8)' },
    noticeText: { fontSize: f(9.5), lineHeight: f(9.5) + 4, fontWeight: '800', color: hues.sky[300] },
    gender: { ...chip, backgroundColor: 'rgba(16, 58, 92, 0.8)' },
    female: { backgroundColor: 'rgba(98, 34, 76, 0.8)' },
    genderText: { fontSize: f(8), lineHeight: f(8) + 4, fontWeight: '800', color: '#e0f2fe' },
    femaleText: { color: '#fce7f3' },

    bubble: { alignSelf: 'flex-start', maxWidth: '100%' },
    plainBubble: {
      paddingVertical: s(7),
      paddingHorizontal: s(13),
      borderRadius: s(16),
      borderStartStartRadius: s(4),
      borderWidth: 1,
      borderColor: 'rgba(255, 200, 77, 0.28)',
      backgroundColor: 'rgba(34, 14, 58, 0.8)',
    },
    text: { fontSize: f(12.5), lineHeight: f(12.5) + 6, color: hues.white, ...SHADE },
    skinnedText: { fontSize: f(12.5), lineHeight: f(12.5) + 6 },

    system: { ...pill, borderColor: 'rgba(255, 255, 255, 0.12)', backgroundColor: 'rgba(8, 5, 20, 0.6)' },
    systemName: { ...small, maxWidth: s(120), fontWeight: '700', color: '#4fc3f7' },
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
    giftText: { fontSize: f(11.5), lineHeight: f(11.5) + 5, fontWeight: '700', color: '#fed7aa' },

    lucky: {
      alignItems: 'center',
      borderColor: 'rgba(250, 204, 21, 0.55)',
      backgroundColor: 'rgba(40, 14, 74, 0.8)',
    },
    outcome: { flexDirection: 'row', alignItems: 'center', gap: s(4) },
    outcomeText: { fontSize: f(14), lineHeight: f(14) + 6, fontWeight: '900', color: hues.yellow[400] },
  });
});

export type ChatStyles = ReturnType<typeof createRoomChatStreamStyles>;

export const getRoomChatStreamStyles = createRoomChatStreamStyles;
