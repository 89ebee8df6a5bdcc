// Styles of what is shown before a room is entered (loading, PIN and refusals), and of the room's own container.
import { colors, fonts, hues, radii, spacing, typography } from '@/ui/theme';
import { type Sizes, text, view } from './sizes';

export function entryStyles({ s, f }: Sizes) {
  const button = {
    height: s(48),
    alignItems: 'center' as const,
    justifyContent: 'center' as const,
    borderRadius: radii.pill,
  };
  return {
    container: view({ flex: 1, backgroundColor: '#12062a' }),
    loadingContainer: view({
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: s(spacing.xl),
      gap: s(spacing.sm),
      backgroundColor: '#12062a',
    }),
    roomTitle: text({ ...typography.title, fontSize: f(22), color: hues.white, textAlign: 'center' }),
    subtitle: text({
      fontSize: f(15),
      lineHeight: f(15) * 1.45,
      color: colors.text.secondary,
      textAlign: 'center',
    }),
    backButton: view({
      ...button,
      alignSelf: 'stretch',
      marginTop: s(spacing.sm),
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.2)',
      backgroundColor: 'rgba(255, 255, 255, 0.07)',
    }),
    backButtonText: text({ fontFamily: fonts.displayBold, fontSize: f(16), color: hues.white }),

    pinCard: view({
      width: '88%',
      maxWidth: 360,
      alignItems: 'center',
      gap: s(spacing.md),
      padding: s(spacing.lg),
      borderRadius: s(radii.xl),
      borderWidth: 1,
      borderColor: 'rgba(250, 204, 21, 0.3)',
      backgroundColor: 'rgba(38, 20, 76, 0.92)',
      boxShadow: '0px 18px 48px rgba(0, 0, 0, 0.5)',
    }),
    pinLockIconContainer: view({
      width: s(80),
      height: s(80),
      borderRadius: s(40),
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: 'rgba(250, 204, 21, 0.4)',
      backgroundColor: 'rgba(250, 204, 21, 0.12)',
      boxShadow: '0px 0px 28px rgba(250, 204, 21, 0.25)',
    }),
    pinCardTitle: text({ fontFamily: fonts.displayBold, fontSize: f(24), color: hues.white }),
    pinCardSubtitle: text({
      fontSize: f(14),
      lineHeight: f(14) * 1.45,
      color: colors.text.secondary,
      textAlign: 'center',
    }),
    pinActionRow: view({ flexDirection: 'row', alignSelf: 'stretch', gap: s(spacing.sm) }),
    pinCancelBtn: view({
      ...button,
      flex: 1,
      borderWidth: 1,
      borderColor: 'rgba(255, 255, 255, 0.18)',
      backgroundColor: 'rgba(255, 255, 255, 0.07)',
    }),
    pinCancelBtnText: text({ fontFamily: fonts.displayBold, fontSize: f(15), color: hues.white }),
    pinSubmitBtn: view({ ...button, flex: 1.5, backgroundColor: colors.accent.gold }),
    pinSubmitBtnText: text({ fontFamily: fonts.displayBold, fontSize: f(15), color: '#1a0b2e' }),
  };
}
