/*
 * Shows a scrolling list of guesses that follows its newest line. The list scrolls down each time
 * its content changes height, which covers both new lines and lines that wrap. Every entry is
 * spread into a memoized `Line`, which picks one of two layouts: an announcement for a correct
 * guess, or the name with the text for everything else.
 */
import { memo, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * One entry of the feed. Its fields become the props of `Line`, which are compared one by one, so
 * a rebuilt entry with equal fields doesn't render its line again.
 */
export interface FeedLine {
  /**
   * Must be unique in the feed and stay the same, since it is the list key. A changed id would
   * mount the line anew and replay its entrance.
   */
  id: string;
  userId: string;
  userName: string;
  text: string;
  /**
   * Takes precedence over `isArtist`, for the background as well as for the content.
   */
  isCorrect: boolean;
  isArtist: boolean;
  /**
   * Missing and 0 both hide the points. It is read only for correct guesses.
   */
  scoreAwarded?: number;
}

interface DrawingGuessFeedProps {
  /** Oldest first. */
  messages: readonly FeedLine[];
  /**
   * Has no effect together with `fill`, which replaces it with a growing panel of at least 60.
   */
  maxHeight?: number;
  /** Fills the remaining height. */
  fill?: boolean;
}

/** The guesses of all players. */
export const DrawingGuessFeed = memo(function DrawingGuessFeed({
  messages,
  maxHeight = 130,
  fill = false,
}: DrawingGuessFeedProps) {
  // Needed to scroll from the size callback. The offset passed there is the whole content height,
  // which lies beyond the last reachable position, so the list ends up at its bottom.
  const list = useRef<FlatList<FeedLine>>(null);
  return (
    <View accessibilityLabel="Guesses" style={[styles.panel, fill ? styles.fill : { maxHeight }]}>
      <FlatList
        ref={list}
        data={messages}
        // Not `scrollToEnd`, because it ignores the gaps between the lines.
        onContentSizeChange={(_, height) => list.current?.scrollToOffset({ offset: height, animated: true })}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <Line {...item} />}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.lines}
        ListEmptyComponent={<Text style={styles.empty}>No guesses yet</Text>}
      />
    </View>
  );
});

/**
 * For a correct guess, `text` is left out on purpose of the layout: the line says only that the
 * word was guessed, so the feed doesn't print the answer to those still guessing.
 */
const Line = memo(function Line({ userName, text, isCorrect, isArtist, scoreAwarded }: FeedLine) {
  return (
    <Animated.View
      entering={FadeInDown.springify().dampingRatio(0.7)}
      style={[styles.line, isCorrect ? styles.correct : isArtist && styles.artist]}
    >
      {isCorrect ? (
        <>
          <Text style={styles.text}>🎉</Text>
          <Text numberOfLines={1} style={[styles.text, styles.grow]}>
            <Text style={styles.name}>{userName}</Text> guessed the word!
          </Text>
          {!!scoreAwarded && <Text style={styles.score}>{`+${scoreAwarded}`}</Text>}
        </>
      ) : (
        <Text style={[styles.text, styles.grow]}>
          <Text style={[styles.name, isArtist ? styles.label : styles.who]}>
            {isArtist ? '🎨 Artist ' : `${userName}: `}
          </Text>
          {text}
        </Text>
      )}
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  panel: {
    alignSelf: 'stretch',
    borderRadius: 16,
    backgroundColor: 'rgba(10, 4, 26, 0.6)',
    overflow: 'hidden',
  },
  fill: { flexGrow: 1, flexShrink: 0, flexBasis: 60, minHeight: 60 },
  lines: { padding: 6, gap: 3 },
  empty: { padding: 10, fontSize: 13, lineHeight: 18, color: hues.lilac[800], textAlign: 'center' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 10,
  },
  correct: { backgroundColor: 'rgba(34, 197, 94, 0.26)' },
  artist: { backgroundColor: 'rgba(245, 158, 11, 0.2)' },
  text: { fontSize: 13, lineHeight: 18, color: hues.white },
  grow: { flexShrink: 1 },
  name: { fontWeight: '800' },
  who: { color: hues.violet[300] },
  label: { color: hues.amber[400] },
  score: {
    marginStart: 'auto',
    paddingHorizontal: 8,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: '#14532D',
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '900',
    color: hues.green[300],
  },
});
