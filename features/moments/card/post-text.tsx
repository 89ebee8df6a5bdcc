// The text of a post: a caption below photos, or larger letters if there are none.

import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';
import { beginningOf } from '../feed-rules';

// Lengths in characters. A caption longer than MAX_CAPTION is cut to CUT_CAPTION until the user unfolds it.
const MAX_CAPTION = 120;
/**
 * Smaller than MAX_CAPTION, so that unfolding is worth a tap: a caption of 118 characters is shown
 * whole, while one of 121 is shortened to about 115.
 */
const CUT_CAPTION = 115;
const MAX_BODY = 180;
/**
 * Serves both as the limit of line breaks that makes a text long and as the number of lines shown
 * while it is folded.
 */
const MAX_BODY_LINES = 4;

interface WordsProps {
  text: string;
  onPressHashtag?: (word: string) => void;
  onPressMention?: (word: string) => void;
}

/** A text with highlighted hashtags and mentions. */
const Words = ({ text, onPressHashtag, onPressMention }: WordsProps) =>
  text.split(/(\s+)/).map((word, index) => {
    // The group in the split pattern keeps the white space as separate parts, so "hi #fun" becomes
    // "hi", " " and "#fun", and line breaks survive. A lone "#" or "@" stays plain text.
    const kind = word.length > 1 && (word[0] === '#' ? 'hashtag' : word[0] === '@' && 'mention');
    if (!kind) return word;
    // The handler gets the word with its sign, such as "#fun". Without a handler the word is
    // highlighted but cannot be pressed, as in captions.
    const press = kind === 'hashtag' ? onPressHashtag : onPressMention;
    return (
      <Text key={index} onPress={press && (() => press(word))} style={styles[kind]}>
        {word}
      </Text>
    );
  });

const Toggle = ({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) => (
  <Pressable
    accessibilityLabel={isOpen ? 'Show less text' : 'Show more text'}
    hitSlop={10}
    onPress={onPress}
    style={styles.toggle}
  >
    <Text style={styles.toggleText}>{isOpen ? 'less' : 'more'}</Text>
  </Pressable>
);

interface PostCaptionProps {
  authorName: string;
  text?: string;
  onPressAuthor?: () => void;
}

export const PostCaption = memo(function PostCaption({ authorName, text, onPressAuthor }: PostCaptionProps) {
  const [isOpen, setOpen] = useState(false);
  // A text of nothing but white space becomes empty here and renders nothing.
  const words = text?.trim();
  if (!words) return null;
  const isLong = words.length > MAX_CAPTION;
  // While folded, line breaks become single spaces, so that a few short lines do not make the
  // caption tall. Unfolding brings them back.
  const shown = isLong && !isOpen ? `${beginningOf(words.replace(/\s*\n\s*/g, ' '), CUT_CAPTION)}...` : words;
  return (
    <View style={styles.caption}>
      <Text style={styles.captionText}>
        <Text onPress={onPressAuthor} style={styles.author}>
          {authorName}
        </Text>{' '}
        <Words text={shown} />
      </Text>
      {isLong && <Toggle isOpen={isOpen} onPress={() => setOpen(!isOpen)} />}
    </View>
  );
});

export const PostTextBody = memo(function PostTextBody({ text, ...handlers }: Partial<WordsProps>) {
  const [isOpen, setOpen] = useState(false);
  const words = text?.trim();
  if (!words) return null;
  // Either limit is enough: "a", "b", "c", "d" and "e" on five lines are only nine characters but
  // count as long. Lines that merely wrap on the screen are not counted here.
  const isLong = words.length > MAX_BODY || words.split('\n').length > MAX_BODY_LINES;
  // Unlike the caption, the body keeps its full text while folded and leaves the cutting to
  // numberOfLines.
  return (
    <View style={styles.body}>
      <Text numberOfLines={isLong && !isOpen ? MAX_BODY_LINES : undefined} style={styles.bodyText}>
        <Words text={words} {...handlers} />
      </Text>
      {isLong && <Toggle isOpen={isOpen} onPress={() => setOpen(!isOpen)} />}
    </View>
  );
});

const styles = StyleSheet.create({
  caption: { paddingHorizontal: 14, paddingBottom: 6 },
  captionText: { fontSize: 14.5, lineHeight: 21, color: colors.text.pale },
  author: { fontWeight: '800', color: colors.text.bright },
  body: {
    marginHorizontal: 14,
    paddingHorizontal: 18,
    paddingVertical: 20,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: tint(colors.accent.purple, 0.15),
  },
  bodyText: { fontSize: 18, lineHeight: 27, color: colors.text.bright },
  hashtag: { color: '#8fd0ff', fontWeight: '600' },
  mention: { color: colors.accent.gold, fontWeight: '600' },
  toggle: { alignSelf: 'flex-start', paddingTop: 4 },
  toggleText: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: colors.text.quiet },
});
