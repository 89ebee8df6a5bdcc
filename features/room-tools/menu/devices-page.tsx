/*
 * Lets the user choose an audio output from a grid of cards, with the current one marked. It keeps
 * no state: the parent supplies the available outputs and the current one, and a press only
 * reports the choice. The mark therefore moves when the parent passes a new current value.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { outputLabelKey } from './outputs';

/**
 * The satisfies check rejects a name that the icon set doesn't have, while the exact keys are
 * kept, so that looking up an output below is checked by type.
 */
const ICONS = {
  speaker: 'volume-high',
  bluetooth: 'bluetooth',
  headset: 'headset',
} as const satisfies Record<string, IconName>;

interface DevicesPageProps {
  /**
   * Names that this page doesn't know may be in the list; they get no card.
   */
  available: readonly string[];
  current: string;
  onPick: (output: string) => void;
}

export function DevicesPage({ available, current, onPick }: DevicesPageProps) {
  const { t } = useTranslation('rooms');
  // The fixed list sets the order of the cards, whatever the order in available. The speaker is
  // offered even if it isn't reported: ['headset'] gives speaker and headset, and an empty list
  // gives the speaker alone.
  const outputs = (['speaker', 'bluetooth', 'headset'] as const).filter(
    (output) => output === 'speaker' || available.includes(output),
  );
  return (
    <View style={styles.cards}>
      {outputs.map((output) => {
        // If current is none of the outputs shown, no card is marked.
        const isChosen = output === current;
        const press = () => {
          tapLightly();
          // A press on the card that is already chosen is reported too.
          onPick(output);
        };
        return (
          <Pressable
            key={output}
            accessibilityLabel={t(outputLabelKey(output))}
            accessibilityState={{ selected: isChosen }}
            onPress={press}
            style={[styles.card, isChosen && styles.chosen]}
          >
            <View style={[styles.disc, isChosen && styles.chosenDisc]}>
              <Icon name={ICONS[output]} size={28} color={isChosen ? hues.green[400] : '#d6cdea'} />
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {t(outputLabelKey(output))}
            </Text>
            {isChosen && (
              <View style={styles.mark}>
                <Icon name="checkmark-circle" size={22} color={hues.green[400]} />
              </View>
            )}
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * Two cards of 48% leave 4% of the row for the gap of 12, so they fit side by side from a row
 * width of 300 upwards. A narrower row holds one card.
 */
const styles = StyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  card: {
    width: '48%',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 20,
    paddingHorizontal: 10,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: { borderColor: hues.green[500], backgroundColor: 'rgba(34, 197, 94, 0.1)' },
  disc: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  chosenDisc: { backgroundColor: 'rgba(34, 197, 94, 0.18)' },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white, textAlign: 'center' },
  mark: { position: 'absolute', top: 10, end: 10 },
});
