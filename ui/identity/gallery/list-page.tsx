/*
 * Renders a hundred rows, each with a framed avatar and several badges, in a recycling list. A row
 * is computed from its index alone, so it looks the same whenever it scrolls back in and runs can
 * be compared.
 */
import { FlashList } from '@shopify/flash-list';
import { StyleSheet, View } from 'react-native';
import { getManifest, listAssets } from '@/lib/assets';
import { Text } from '../../text';
import { colors, typography } from '../../theme';
import { Avatar } from '../avatar';
import { FamilyTierBadge } from '../family-tier-badge';
import { LevelBadges } from '../level-badges';
import { TierBadge } from '../tier-badge';
import { personAt } from './people';

/**
 * The data are the indices themselves. They are unique, so String can turn them into keys.
 */
const ROWS = Array.from({ length: 100 }, (_, i) => i);
const TIERS = ['bronze', 'jade', 'gold', 'platinum', 'diamond', 'crown', 'celestial'];

/** A long list, like many in the application. Used to measure performance. */
export function ListPage() {
  // Reads the manifest without subscribing, so a catalogue that arrives later does not by itself
  // render the list again. With an empty list, item % 1 is 0, the entry is undefined and the row
  // gets no frame.
  const frames = getManifest() ? listAssets('frames/') : [];
  return (
    <FlashList
      data={ROWS}
      keyExtractor={String}
      renderItem={({ item }) => <Row index={item} frame={frames[item % (frames.length || 1)]?.id} />}
    />
  );
}

/**
 * Holds no state, which matters because FlashList reuses row components for other indices.
 */
function Row({ index, frame }: { index: number; frame?: string }) {
  // The factors spread the levels over 0 to 180: row 30 gets 210 % 181 = 29 and 330 % 181 = 149.
  // Odd rows are VIP with tier 1, 3 or 5, even rows SVIP with tier 0, 2 or 4.
  const { id, name, photo } = personAt(index);
  return (
    <View style={styles.row}>
      <Avatar uri={photo} label={name} userId={id} frame={frame} size={48} />
      <View style={styles.about}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <View style={styles.badges}>
          <LevelBadges blueLevel={(index * 7) % 181} pinkLevel={(index * 11) % 181} />
          <TierBadge kind={index % 2 ? 'vip' : 'svip'} tier={index % 6} />
          <FamilyTierBadge tag="LION" tier={TIERS[index % TIERS.length]} size="sm" />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, height: 80, paddingHorizontal: 12 },
  about: { flex: 1, gap: 4 },
  name: { ...typography.body, fontWeight: '700', color: colors.text.primary },
  badges: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
