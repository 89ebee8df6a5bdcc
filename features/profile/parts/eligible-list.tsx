// A list of people who can be asked for a bond, each with a button that asks them.

import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import type { EligiblePerson } from '@/shared/wire/social';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { PersonRow } from './person-row';

interface EligibleListProps {
  /**
   * The whole load and not just its data, because Loaded needs it when there are no rows.
   */
  of: Load<EligiblePerson[]>;
  maxHeight: number;
  /** Of the pictures. */
  size: number;
  /**
   * Not called if `giftedCoins` is undefined, but called for 0.
   */
  describe: (giftedCoins: number) => string;
  action: string;
  /** What the button does. */
  ask: { busy: boolean; run: (person: EligiblePerson) => unknown };
  empty: { title?: string; text: string };
}

/**
 * The caller owns the request and this list only starts it. `renderItem` is created anew with the
 * current `ask` and `askedId`, which makes the FlatList redraw its rows when these change while
 * `data` stays the same.
 */
export function EligibleList(props: EligibleListProps) {
  const { of, maxHeight, size, describe, action, ask, empty } = props;
  // `ask.busy` tells that a request is running, but not for whom, so the id is kept here. It isn't
  // cleared afterwards and means something only together with `busy`.
  const [askedId, setAskedId] = useState<string>();
  return (
    <FlatList
      data={of.data}
      keyExtractor={({ userId }) => userId}
      initialNumToRender={8}
      maxToRenderPerBatch={8}
      windowSize={5}
      nestedScrollEnabled
      style={[styles.list, { maxHeight }]}
      contentContainerStyle={styles.rows}
      ListEmptyComponent={
        <Loaded of={of}>
          <StateBlock
            icon={<Icon name="heart-dislike-outline" size={30} color={colors.accent.pink} />}
            title={empty.title ?? ''}
            text={empty.text}
          />
        </Loaded>
      }
      renderItem={({ item }) => {
        // If the request for B is running, B's button shows the spinner. The buttons of A and C
        // keep their text but are disabled too, so a second request can't be started from the
        // list.
        const isAsked = ask.busy && item.userId === askedId;
        return (
          <PersonRow
            person={item}
            size={size}
            note={item.giftedCoins === undefined ? undefined : describe(item.giftedCoins)}
            end={
              <Pressable
                accessibilityLabel={`${action} ${item.displayName ?? ''}`}
                disabled={ask.busy}
                hitSlop={6}
                onPress={() => {
                  // Set before the request starts, so that the spinner doesn't appear on the
                  // person asked before.
                  setAskedId(item.userId);
                  void ask.run(item);
                }}
                style={[styles.button, pink]}
              >
                {isAsked ? (
                  <ActivityIndicator size="small" color={colors.text.bright} />
                ) : (
                  <Text style={styles.buttonText}>{action}</Text>
                )}
              </Pressable>
            }
          />
        );
      }}
      ItemSeparatorComponent={Line}
    />
  );
}

/**
 * Used with both signs: the margin of -12 widens the list on each side, and the padding of 12
 * moves the rows back to where they would have been.
 */
const FRAME_SPACE = 12;

/**
 * Defined outside the component, because a new component type on each render would make React
 * remount all the separators.
 */
const Line = () => <View style={styles.line} />;
const pink = gradient(diagonal(ZefaTokens.colors.pinkGradient));

const styles = StyleSheet.create({
  // The list clips what sticks out of it, so it is widened by the space that avatar frames need.
  list: { flexGrow: 0, marginHorizontal: -FRAME_SPACE },
  rows: { paddingHorizontal: FRAME_SPACE },
  line: { height: 1, backgroundColor: colors.surface.soft },
  button: {
    minWidth: 76,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
  },
  buttonText: { fontSize: 13.5, lineHeight: 20, fontWeight: '800', color: colors.text.bright },
});
