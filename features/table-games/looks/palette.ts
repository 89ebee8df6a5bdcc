/*
 * Holds the colours and text styles that the seats, windows and forms of table games share, so a
 * change here shows in all places that use them.
 */
import { StyleSheet } from 'react-native';
import { fonts, hues } from '@/ui/theme';

/**
 * Marks what is chosen, and serves as the colour of prices and invite buttons.
 */
export const GOLD = hues.gold[500];
/**
 * The paler gold of headings.
 */
export const SOFT_GOLD = hues.gold[200];
/**
 * For secondary text, such as hints and empty lists.
 */
export const DIM = '#C9BEE4';

/** Styles of the lobby and the form for creating a table: dark glass with golden edges. */
export const glass = StyleSheet.create({
  panel: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 231, 176, 0.16)',
    backgroundColor: 'rgba(19, 9, 43, 0.74)',
  },
  chosen: {
    borderColor: GOLD,
    backgroundColor: 'rgba(92, 52, 12, 0.62)',
    boxShadow: '0px 0px 12px rgba(255, 200, 77, 0.35)',
  },
  heading: {
    fontFamily: fonts.displayBold,
    fontSize: 14,
    lineHeight: 20,
    letterSpacing: 0.9,
    color: SOFT_GOLD,
  },
  label: { fontFamily: fonts.displayBold, fontSize: 14, lineHeight: 20, color: hues.white },
  small: { fontSize: 11, lineHeight: 15, color: DIM },
  pressed: { transform: [{ scale: 0.97 }], opacity: 0.9 },
});
