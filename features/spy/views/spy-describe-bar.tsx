/*
 * Shows whose turn it is to describe the word and lets the current speaker end the turn. Onlookers
 * and waiting players get a single line with the speaker's name. The speaker gets a panel with an
 * optional text field, whose draft is kept here and handed to the parent only when the turn is
 * ended with the button.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { tapFirmly } from '@/lib/platform/haptics';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ActionButton, Panel } from './panel';

/**
 * Counted in the text field as typed, before surrounding spaces are removed.
 */
const LONGEST_CLUE = 60;

interface SpyDescribeBarProps {
  isMyTurn: boolean;
  /**
   * Shown only to those who are waiting; the speaker's own panel has no name.
   */
  activeSpeakerName?: string;
  /**
   * Called without a clue when nothing was typed, which is how a purely spoken turn ends.
   */
  onFinishDescribe: (clue?: string) => void;
}

/** Players give their clues by voice, or type them here. */
export function SpyDescribeBar({
  isMyTurn,
  activeSpeakerName = 'Player',
  onFinishDescribe,
}: SpyDescribeBarProps) {
  // The draft lives outside the text field, so hiding the field does not discard it, and finishing
  // the turn still sends it.
  const [clue, setClue] = useState('');
  const [isTyping, setTyping] = useState(false);
  // Players may also be listeners of the room, and the game covers the microphone button.
  const canBeHeard = useRoomStore((s) => s.isSeated && !s.isMicMuted);
  // This return must stay below the hooks. The component remains mounted as the turn passes from
  // player to player, and React needs the same hooks in every render.
  if (!isMyTurn)
    return (
      <Panel style={styles.listening}>
        <Icon name="mic" size={20} color={hues.sky[400]} />
        <Text numberOfLines={2} style={styles.line}>
          {`${activeSpeakerName} is speaking... (Listen carefully)`}
        </Text>
      </Panel>
    );

  // Removes outer spaces and turns an empty draft into undefined: "  round " is sent as "round",
  // and "   " as no clue at all. The field is then emptied and closed at once, without waiting for
  // the parent, so that a later turn of the same player starts clean.
  const finish = () => {
    tapFirmly();
    onFinishDescribe(clue.trim() || undefined);
    setClue('');
    setTyping(false);
  };
  // The microphone notice is only a hint. A muted player can still finish the turn, with or
  // without a typed clue.
  return (
    <Animated.View entering={FadeInDown.springify().dampingRatio(0.7)}>
      <Panel style={styles.mine}>
        <View style={styles.row}>
          <Text style={styles.badge}>YOUR TURN</Text>
          <Pressable hitSlop={6} onPress={() => setTyping(!isTyping)} style={styles.type}>
            <Icon name={isTyping ? 'chatbubble' : 'chatbubble-outline'} size={15} color={hues.sky[400]} />
            <Text style={styles.typeText}>{isTyping ? 'Hide Clue' : 'Type Clue'}</Text>
          </Pressable>
        </View>
        <Text style={styles.prompt}>Give your clue out loud or type below</Text>
        {!canBeHeard && <Text style={styles.muted}>Your microphone is off</Text>}
        {isTyping && (
          <TextInput
            autoComplete="off"
            value={clue}
            onChangeText={setClue}
            maxLength={LONGEST_CLUE}
            accessibilityLabel="Type your one-sentence clue..."
            placeholder="Type your one-sentence clue..."
            placeholderTextColor="#8A93A8"
            style={styles.input}
          />
        )}
        <ActionButton
          title="I'M DONE (NEXT PLAYER)"
          color={hues.emerald[600]}
          icon="checkmark-done"
          onPress={finish}
        />
      </Panel>
    </Animated.View>
  );
}

/**
 * The listening and mine styles are laid over the shared panel: the first turns its column into a
 * row, the second brightens its border and glow.
 */
const styles = StyleSheet.create({
  listening: { flexDirection: 'row', alignItems: 'center' },
  line: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.slate[200] },
  mine: { borderColor: hues.sky[400], boxShadow: '0px 0px 24px rgba(56, 189, 248, 0.4)' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  badge: {
    paddingHorizontal: 11,
    borderRadius: 11,
    overflow: 'hidden',
    backgroundColor: hues.red[600],
    fontSize: 12,
    lineHeight: 22,
    fontWeight: '900',
    letterSpacing: 0.6,
    color: hues.white,
  },
  type: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 11,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: 'rgba(56, 189, 248, 0.16)',
  },
  typeText: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.sky[400] },
  prompt: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  muted: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.amber[400] },
  input: {
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(56, 189, 248, 0.4)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
    fontSize: 15,
    color: hues.white,
  },
});
