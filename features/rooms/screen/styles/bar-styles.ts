// Styles of the bar at the bottom of a room, and of the field for writing.
import { REFERENCE_WIDTH } from '@/ui/scale';
import { colors, hues, radii, ZefaTokens } from '@/ui/theme';
import { COMPOSER_OVERLAY_HEIGHT, type Sizes, text, view } from './sizes';

const GOLD = colors.accent.gold;

/** The scale of a window that is 390 points wide. In narrower ones, the buttons are smaller. */
const COMPACT = 390 / REFERENCE_WIDTH;

export function barStyles({ scale, s, f }: Sizes) {
  const button = s(scale < COMPACT ? 40 : 46);
  const giftButton = button + s(10);
  const field = Math.max(44, s(44));
  const round = (size: number) => ({
    width: size,
    height: size,
    borderRadius: Math.round(size / 2),
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
  });
  return {
    bottomBarOuter: view({
      paddingHorizontal: s(10),
      paddingTop: s(6),
      backgroundColor: 'transparent',
      zIndex: 2,
    }),
    glassBar: view({
      flexDirection: 'row',
      alignItems: 'center',
      gap: s(5),
      padding: s(8),
      borderRadius: s(38),
      overflow: 'hidden',
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.3)',
      boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.45)',
    }),
    glassTint: view({
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      left: 0,
      backgroundColor: 'rgba(22, 10, 44, 0.55)',
      pointerEvents: 'none',
    }),
    glassTopSheen: view({
      position: 'absolute',
      top: 0,
      left: s(22),
      right: s(22),
      height: 1,
      backgroundColor: 'rgba(255, 255, 255, 0.45)',
      pointerEvents: 'none',
    }),
    barSide: view({
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-evenly',
    }),
    roundActionBtn: view({
      ...round(button),
      backgroundColor: 'rgba(255, 255, 255, 0.12)',
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.2)',
    }),
    giftActionBtn: view({
      ...round(giftButton),
      backgroundColor: 'rgba(255, 200, 77, 0.16)',
      borderWidth: 2,
      borderColor: GOLD,
      boxShadow: '0px 0px 14px rgba(255, 200, 77, 0.55)',
    }),
    micBtnActive: view({
      backgroundColor: 'rgba(61, 220, 132, 0.22)',
      borderWidth: 1.5,
      borderColor: colors.status.success,
    }),
    micBtnMuted: view({
      backgroundColor: 'rgba(255, 77, 77, 0.2)',
      borderWidth: 1.5,
      borderColor: colors.status.danger,
    }),
    speakerBtnActive: view({
      backgroundColor: 'rgba(255, 255, 255, 0.12)',
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.2)',
    }),
    speakerBtnMuted: view({
      backgroundColor: 'rgba(255, 77, 77, 0.2)',
      borderWidth: 1.5,
      borderColor: colors.status.danger,
    }),
    actionEmoji: text({ fontSize: f(22), lineHeight: f(28), textAlign: 'center' }),
    giftEmoji: text({ fontSize: f(28), lineHeight: f(35), textAlign: 'center' }),
    draftDot: view({
      position: 'absolute',
      top: s(7),
      right: s(7),
      width: s(9),
      height: s(9),
      borderRadius: s(5),
      backgroundColor: GOLD,
    }),
    badgePillSmall: view({
      position: 'absolute',
      top: -s(3),
      right: -s(3),
      minWidth: s(16),
      paddingHorizontal: s(4),
      borderRadius: radii.pill,
      alignItems: 'center',
      backgroundColor: colors.status.danger,
    }),
    badgePillTextSmall: text({ fontSize: f(9), fontWeight: '900', color: hues.white }),

    composerOverlay: view({
      position: 'absolute',
      bottom: 0,
      left: -s(10),
      right: -s(10),
      height: COMPOSER_OVERLAY_HEIGHT,
      justifyContent: 'flex-end',
      zIndex: 9999,
    }),
    composerBackdrop: view({
      position: 'absolute',
      top: 0,
      right: 0,
      bottom: 0,
      left: 0,
      backgroundColor: 'rgba(0, 0, 0, 0.45)',
    }),
    composerBarWrap: view({
      width: '100%',
      paddingTop: s(8),
      paddingBottom: s(10),
      paddingHorizontal: s(12),
      backgroundColor: '#160c2c',
      borderTopWidth: 1,
      borderTopColor: ZefaTokens.colors.borderGold,
    }),
    composerBarInner: view({ flexDirection: 'row', alignItems: 'center', gap: s(10) }),
    composerInputWrapper: view({
      flex: 1,
      height: field,
      justifyContent: 'center',
      paddingHorizontal: s(14),
      borderRadius: radii.pill,
      backgroundColor: 'rgba(255, 255, 255, 0.09)',
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.16)',
    }),
    composerInputBanned: view({
      backgroundColor: 'rgba(255, 77, 77, 0.14)',
      borderColor: colors.status.danger,
    }),
    composerTextInput: text({ paddingVertical: 0, fontSize: f(14), color: hues.white }),
    composerSendBtn: view({ ...round(s(40)), backgroundColor: GOLD }),
    composerSendBtnText: text({ fontSize: f(16), fontWeight: '800', color: '#1a0b2e' }),
    composerImageBtn: view({ ...round(s(40)), backgroundColor: 'rgba(255, 255, 255, 0.12)' }),
  };
}
