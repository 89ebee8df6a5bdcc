/*
 * Builds the styles of the lamp chip and of the card that opens from it, with sizes that follow
 * the scale handed to the factory. Base entries such as `chip` and `amount` describe the unlit
 * look. The lit, pressed and disabled entries hold just the differences, so a component has to
 * list them after the base entry for them to win.
 */
import { StyleSheet } from 'react-native';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { perScale } from '@/ui/per-scale';
import { scaledWithFloor } from '@/ui/scale';
import { fonts, hues } from '@/ui/theme';

/**
 * `s` sizes boxes and `f` sizes text, while border widths, shadows and opacities keep fixed
 * values. Line heights are computed from the same font size as their text, so larger letters don't
 * get clipped: if `f(20)` gives 20, the title gets a line of 28. The rule's line height is the
 * exception: it comes from `s(18)` but is held at 17 or more, so a result of 16 still gives 17.
 */
export const createRoomLampStyles = perScale((s, f, scale) =>
  StyleSheet.create({
    chip: {
      height: s(32),
      flexDirection: 'row',
      alignItems: 'center',
      gap: s(2),
      paddingStart: s(2),
      paddingEnd: s(10),
      borderRadius: s(16),
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.18)',
      ...gradient(diagonal(['rgba(74, 66, 92, 0.9)', 'rgba(48, 40, 66, 0.9)'])),
    },
    litChip: {
      borderColor: hues.amber[500],
      boxShadow: '0px 0px 12px rgba(255, 138, 0, 0.6)',
      ...gradient(diagonal(['#5a3208', hues.violet[950]])),
    },
    pressed: { opacity: 0.8 },
    chipLamp: { width: s(30), height: s(32), alignItems: 'center', justifyContent: 'center' },
    amount: {
      fontSize: f(11, 10),
      lineHeight: f(11, 10) + 5,
      fontWeight: '900',
      color: 'rgba(255, 255, 255, 0.7)',
    },
    litAmount: {
      color: '#ffe9a3',
      textShadowColor: 'rgba(255, 138, 0, 0.9)',
      textShadowOffset: { width: 0, height: 0 },
      textShadowRadius: 6,
    },

    centre: { alignItems: 'center', justifyContent: 'center', padding: s(24) },
    card: {
      width: '100%',
      maxWidth: s(340),
      alignItems: 'center',
      gap: s(8),
      paddingHorizontal: s(20),
      paddingVertical: s(18),
      borderRadius: s(24),
      borderWidth: 1.5,
      borderColor: 'rgba(251, 191, 36, 0.6)',
      boxShadow: '0px 0px 40px rgba(255, 138, 0, 0.3)',
      ...gradient('linear-gradient(to bottom, #4a1f6e, #2a0e4a 55%, #190730)'),
    },
    cardLamp: { width: s(140), height: s(135), alignItems: 'center', justifyContent: 'center' },
    title: { fontFamily: fonts.displayBold, fontSize: f(20), lineHeight: f(20) * 1.4, color: hues.white },
    balance: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: s(8) },
    balanceText: {
      flexShrink: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: f(28),
      lineHeight: f(28) * 1.4,
      color: '#ffe9a3',
    },
    rule: { fontSize: f(12.5), lineHeight: Math.max(s(18), 17), color: hues.lilac[200], textAlign: 'center' },
    redeem: {
      alignSelf: 'stretch',
      height: scaledWithFloor(48, scale, 44),
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: s(8),
      borderRadius: s(24),
      boxShadow: '0px 2px 12px rgba(251, 191, 36, 0.45)',
      ...gradient('linear-gradient(to bottom, #ffe27a, #f59e0b)'),
    },
    off: { opacity: 0.45 },
    redeemText: { fontSize: f(15), lineHeight: f(15) + 7, fontWeight: '900', color: hues.brown[700] },
    note: { marginTop: s(6), fontSize: f(12), lineHeight: f(12) + 5, color: '#c9bdea', textAlign: 'center' },
    close: { paddingHorizontal: s(20), paddingVertical: s(8) },
    closeText: { fontSize: f(13), lineHeight: f(13) + 6, fontWeight: '700', color: '#c9bdea' },
  }),
);

/**
 * The same function under a second name, which the components import. Call it with the current
 * scale.
 */
export const getRoomLampStyles = createRoomLampStyles;
