// Styles of the seats, and of what is below and beside them.
import { fonts, hues, radii, spacing } from '@/ui/theme';
import { type Sizes, text, view } from './sizes';

export function stageStyles({ s, f }: Sizes) {
  const chip = {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: s(5),
    paddingVertical: s(5),
    paddingHorizontal: s(11),
    borderRadius: radii.pill,
    borderWidth: 1,
  };
  return {
    // Space for the owner's chair, which rises above the first row.
    seatAreaWrapper: view({
      flex: 1,
      width: '100%',
      justifyContent: 'flex-start',
      marginTop: -s(16),
      paddingTop: s(16),
      overflow: 'hidden',
    }),
    seatAreaScroll: view({
      width: '100%',
      paddingTop: s(4),
      paddingBottom: s(2),
      paddingHorizontal: s(spacing.xs),
    }),
    seatContainerCentered: view({ width: '100%', rowGap: s(spacing.md), paddingVertical: s(2) }),
    seatPressable: view({ alignItems: 'center', justifyContent: 'center' }),
    teamSeatRing: view({ position: 'absolute', top: 0, borderWidth: s(3), pointerEvents: 'none' }),
    floatingLampWrapper: view({ position: 'absolute', end: s(10), zIndex: 120, pointerEvents: 'box-none' }),

    quickTasksContainer: view({ marginTop: s(6), alignItems: 'center' }),
    quickTasksScrollView: view({ flexGrow: 0, maxWidth: '100%' }),
    quickTasksContent: view({ gap: s(8), paddingHorizontal: s(12) }),
    dailyTasksShortcutInner: view({
      ...chip,
      backgroundColor: 'rgba(64, 46, 18, 0.65)',
      borderColor: 'rgba(250, 204, 21, 0.45)',
    }),
    quickTaskNewbie: view({
      backgroundColor: 'rgba(74, 28, 86, 0.65)',
      borderColor: 'rgba(232, 121, 249, 0.45)',
    }),
    quickTaskWeekly: view({
      backgroundColor: 'rgba(14, 56, 84, 0.65)',
      borderColor: 'rgba(6, 182, 212, 0.45)',
    }),
    dailyTasksShortcutText: text({
      fontFamily: fonts.displayBold,
      fontSize: f(12),
      lineHeight: f(12) + 5,
      color: hues.white,
    }),
  };
}
