// Colours and radii of all chat screens. Chats are always dark.
import { colors, hues, radii } from '@/ui/theme';

export const chatDarkTheme = {
  background: colors.background.base,
  surface: colors.background.elevated,
  border: 'rgba(255, 255, 255, 0.08)',
  textPrimary: colors.text.primary,
  textSecondary: colors.text.secondary,
  textMuted: colors.text.faint,
  /** The first colour is the accent of all chat screens. */
  ownBubbleGradient: [colors.accent.purple, hues.violet[600]],
  activeNowDot: colors.status.success,
  unreadBadgeBackground: colors.accent.purple,
  pinnedBackground: 'rgba(139, 92, 246, 0.12)',
  inputBackground: '#181824',
  inputBorder: 'rgba(255, 255, 255, 0.1)',
  inputText: colors.text.primary,
  inputPlaceholder: colors.text.muted,
  quotedBackground: 'rgba(0, 0, 0, 0.2)',
  quotedBorder: colors.accent.purple,
  errorColor: colors.status.danger,
} as const;

export const chatRadii = { ...radii, card: 14, input: 22, pill: 999 } as const;
