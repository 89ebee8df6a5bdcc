import type { ReactNode } from 'react';
import { Text as PlainText, StyleSheet, type TextProps, type TextStyle } from 'react-native';
import { fonts } from './theme';

// From Arabic through the scripts of India to Thai: marks stand above and below the letters.
const TALL_SCRIPT = /[\u0600-\u0e7f]/;
const BENGALI = /[\u0980-\u09ff]/;

/** The display faces have no Bengali letters; these do. */
const bengaliFaces: Record<string, string> = {
  [fonts.displayRegular]: fonts.bengaliDisplayRegular,
  [fonts.displaySemiBold]: fonts.bengaliDisplaySemiBold,
  [fonts.displayBold]: fonts.bengaliDisplayBold,
  [fonts.displayExtraBold]: fonts.bengaliDisplayExtraBold,
};

/**
 * The text of every screen. A line is cut at the edges of its box, and marks of Indian and Arabic letters reach over
 * them: such a text gets room for its marks, without taking more place. Its words decide, not the language of the
 * application, since names, chats and rooms are written in any script.
 */
export function Text({ style, children, ...props }: TextProps) {
  const words = wordsOf(children);
  return (
    <PlainText
      {...props}
      style={TALL_SCRIPT.test(words) ? [style, roomFor(words, style, props.numberOfLines)] : style}
    >
      {children}
    </PlainText>
  );
}

const wordsOf = (children: ReactNode): string =>
  typeof children === 'string'
    ? children
    : Array.isArray(children)
      ? children.filter((child) => typeof child === 'string').join('')
      : '';

function roomFor(words: string, style: TextProps['style'], lines = 1): TextStyle {
  const own = StyleSheet.flatten(style) ?? {};
  const face = BENGALI.test(words) ? bengaliFaces[own.fontFamily ?? ''] : undefined;
  const letters: TextStyle = face ? { fontFamily: face } : {};
  // A filled or framed text would show the room as a larger box.
  if (own.backgroundColor || own.borderWidth) return letters;
  const size = own.fontSize ?? 14;
  return {
    ...letters,
    ...(lines > 1 && own.lineHeight && { lineHeight: Math.max(own.lineHeight, Math.ceil(size * 1.4)) }),
    ...room('Top', own, Math.ceil(size * 0.25)),
    // Below a text that was cut to some lines, the next one would look in.
    ...(lines === 1 && room('Bottom', own, Math.ceil(size * 0.15))),
  };
}

/** Padding for the marks, taken back by the margin. */
function room(side: 'Top' | 'Bottom', own: TextStyle, size: number): TextStyle {
  const margin = own[`margin${side}`] ?? own.marginVertical ?? own.margin ?? 0;
  const padding = own[`padding${side}`] ?? own.paddingVertical ?? own.padding ?? 0;
  if (typeof margin !== 'number' || typeof padding !== 'number') return {};
  return { [`margin${side}`]: margin - size, [`padding${side}`]: padding + size };
}
