/*
 * Shows the event types as a sideways row of picture cards and highlights the current one. A tap
 * only reports the name through `onType`; the highlight moves once the owner passes that name back
 * as `type`.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useChosenInSight } from '@/hooks/use-chosen-in-sight';
import { getEventThumbnailUrl } from '@/lib/assets/manifest';
import { tapLightly } from '@/lib/platform/haptics';
import { SafeImage } from '@/ui/identity/safe-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { EVENT_TYPES } from '../api';
import { SidewaysRow } from './chips';

interface TypePickerProps {
  type: string;
  onType: (type: string) => void;
}

export function TypePicker({ type, onType }: TypePickerProps) {
  const { t } = useTranslation('events');
  // Places are noted under the same names that `type` uses, so that the hook can match the chosen
  // type to its card.
  const { row, notePlace } = useChosenInSight(type);
  // The second argument of `t` is the fallback: a type without a translation shows its raw name.
  return (
    <SidewaysRow ref={row}>
      {EVENT_TYPES.map((name) => (
        <Pressable
          key={name}
          onLayout={(event) => notePlace(name, event)}
          accessibilityLabel={t(`type_${name}`, name)}
          accessibilityState={{ selected: name === type }}
          onPress={() => {
            tapLightly();
            onType(name);
          }}
          style={[styles.card, name === type && styles.chosen]}
        >
          <SafeImage source={getEventThumbnailUrl(name)} contentFit="cover" style={styles.picture} />
          <Text numberOfLines={1} style={[styles.name, name === type && styles.chosenName]}>
            {t(`type_${name}`, name)}
          </Text>
        </Pressable>
      ))}
    </SidewaysRow>
  );
}

/**
 * Both states have a border of 1.5 and differ in its colour, so cards keep their size when the
 * choice moves. Picture and name share the width of 92, which cuts off longer names.
 */
const styles = StyleSheet.create({
  card: {
    padding: 4,
    paddingBottom: 6,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.08)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chosen: {
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.14)',
    boxShadow: '0px 0px 12px rgba(255, 200, 77, 0.3)',
  },
  picture: { width: 92, height: 52, borderRadius: 8 },
  name: { width: 92, marginTop: 5, color: '#c9c2dd', fontSize: 11, fontWeight: '600', textAlign: 'center' },
  chosenName: { color: hues.gold[300], fontWeight: '800' },
});
