// Gives a user of the region a frame or a ride from the store for some days.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import type { TrialCosmetic } from '@/shared/wire/power-console';
import { Icon } from '@/ui/icon';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { grantRegionalTrialCosmetic, listTrialCosmetics } from '../api';
import { Portrait } from '../parts/person';
import { CONSOLE_KEY } from '../queries';
import { usernameAndId } from '../region';
import { Choice, type TargetModalProps, Waiting } from './form-parts';
import { styles as shared } from './styles';

const PURPLE = hues.purple[600];
/**
 * Pairs of the day count that is sent and the text on its button. Keep the two in step, and keep 7
 * among them, because the sheet starts with it.
 */
const DAYS = [
  [7, '7 Days'],
  [30, '30 Days (Max)'],
] as const;

/**
 * Serves as the tab's key and is compared with an item's category and slot, so the words must
 * match the server's.
 */
type Kind = 'frame' | 'ride';

/**
 * An item belongs to a tab if either its category or its slot names the kind, and it must also
 * match the search by name or by asset key.
 */
function trialsOf(items: TrialCosmetic[], kind: Kind, search: string): TrialCosmetic[] {
  // ' Gold ' becomes 'gold' and finds 'Golden Wings'. Blank input becomes an empty string, which
  // every string includes, so the whole tab is shown.
  const wanted = search.trim().toLowerCase();
  return items.filter(
    ({ category, slot, name, assetKey }) =>
      (category === kind || slot === kind) &&
      (name.toLowerCase().includes(wanted) || assetKey.toLowerCase().includes(wanted)),
  );
}

export function GrantTrialModal({ visible, targetUser, ...props }: TargetModalProps) {
  // Keeps the last tab when the sheet closes. The rest of its state is reset.
  const [kind, setKind] = useState<Kind>('frame');
  // Returning null unmounts Sheet, and that is what resets the search, the chosen item and the
  // days. The useState above must stay before this line, as hooks may not be skipped between
  // renders.
  if (!visible || !targetUser) return null;
  return <Sheet visible targetUser={targetUser} kind={kind} onKind={setKind} {...props} />;
}

interface SheetProps extends TargetModalProps {
  /**
   * Narrowed to a real user, since GrantTrialModal has already ruled out null. Sheet can read its
   * fields without checks.
   */
  targetUser: NonNullable<TargetModalProps['targetUser']>;
  kind: Kind;
  onKind: (kind: Kind) => void;
}

/**
 * Mounted only while the sheet is open. The choice of item and days goes through handleGrant, then
 * a confirmation, then run, which sends the request.
 */
function Sheet({ targetUser, kind, onKind, ...props }: SheetProps) {
  const close = useCloseIfMounted(props.onClose);
  // One list serves both tabs and is filtered on the device, so the kind isn't in the key. The key
  // begins with CONSOLE_KEY, so invalidating that prefix covers this list too.
  const cosmetics = useQuery({ queryKey: [...CONSOLE_KEY, 'trials'], queryFn: listTrialCosmetics });
  const [search, setSearch] = useState('');
  // Holds the whole item, not a position in the list. It therefore survives a search that hides
  // it, and the grant button still names it.
  const [chosen, setChosen] = useState<TrialCosmetic | null>(null);
  const [days, setDays] = useState<number>(7);

  // Uses || so that an empty display name also falls back to the username.
  const name = targetUser.displayName || targetUser.username;
  // Sends the item's own category, not the open tab, because an item may be listed through its
  // slot. The path and the body, with asset, days and category, form the deed's name in api.ts, so
  // another duration counts as another deed.
  const { busy, run } = useDeed(
    ({ assetKey, category }: TrialCosmetic) =>
      grantRegionalTrialCosmetic(targetUser._id, { assetKey, durationDays: days, category }),
    {
      changes: [CONSOLE_KEY],
      failure: ['Trial Grant Failed', 'Failed to grant trial cosmetic'],
      // The reply may have no message: after a lost response, a trial found in the user's history
      // comes back as an empty object. The fixed text covers that case.
      onDone(reply) {
        AppAlert.alert('Trial Granted', reply?.message || 'Cosmetic trial successfully granted!');
        close();
      },
    },
  );
  const handleGrant = () => {
    // The button is disabled without a choice. This check also narrows chosen, so the code below
    // can use its name and pass it to run.
    if (!chosen)
      return AppAlert.alert('Select Cosmetic', 'Please select a frame or ride from the store list.');
    // Nothing is sent before the second button is pressed. That button passes the item chosen when
    // the alert opened, the same one its text names.
    AppAlert.alert(
      'Confirm Trial Grant',
      `Grant a ${days}-day trial of "${chosen.name}" to ${name}?\n\nThis will be added to their backpack inventory immediately.`,
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Confirm & Grant', onPress: () => void run(chosen) },
      ],
    );
  };

  // The header is passed as an element, not as an inline component, so the search field isn't
  // remounted and keeps its focus while the user types. It scrolls with the items, whereas the
  // duration and the grant button stay below the list. The empty slot serves both loading and a
  // search without matches.
  return (
    <RoomSheet visible onClose={close} title="Grant Trial Cosmetic" height="90%">
      <View style={styles.body}>
        <FlatList
          data={trialsOf(listOf(cosmetics.data?.items), kind, search)}
          keyExtractor={({ assetKey }) => assetKey}
          numColumns={2}
          keyboardShouldPersistTaps="handled"
          columnWrapperStyle={styles.columns}
          contentContainerStyle={styles.grid}
          style={styles.list}
          ListHeaderComponent={
            <View style={styles.head}>
              <View style={styles.target}>
                <Portrait uri={targetUser.avatarUrl} />
                <View style={styles.words}>
                  <Text numberOfLines={1} style={shared.name}>
                    {name}
                  </Text>
                  <Text numberOfLines={1} style={shared.fact}>
                    {usernameAndId(targetUser)}
                  </Text>
                </View>
                <Text style={styles.badge}>REGIONAL CITIZEN</Text>
              </View>
              <Tabs
                look="violet"
                tabs={[
                  { key: 'frame', label: 'Store Frames' },
                  { key: 'ride', label: 'Store Rides' },
                ]}
                activeKey={kind}
                onSelect={(next) => {
                  // Pressing the open tab again must not clear the choice.
                  if (next === kind) return;
                  // The kind lives in GrantTrialModal, which outlasts this sheet.
                  onKind(next);
                  // Otherwise an item of the other tab could still be granted while out of sight.
                  // The search text is kept and applies to the new tab.
                  setChosen(null);
                }}
              />
              <SearchField
                accessibilityLabel="Search"
                placeholder={`Search ${kind === 'frame' ? 'frames' : 'rides'}...`}
                value={search}
                onChangeText={setSearch}
              />
            </View>
          }
          ListEmptyComponent={
            <Loaded of={cosmetics} waiting={<Waiting text="Loading Store Cosmetics..." />}>
              <Text style={styles.empty}>No matching store items found</Text>
            </Loaded>
          }
          renderItem={({ item }) => (
            <Item item={item} isChosen={item.assetKey === chosen?.assetKey} onPress={() => setChosen(item)} />
          )}
        />
        <Text style={shared.label}>Trial Duration (Max 30 Days):</Text>
        <View style={shared.row}>
          {DAYS.map(([count, label]) => (
            <Choice
              key={count}
              text={label}
              color={hues.amber[500]}
              isChosen={count === days}
              onPress={() => setDays(count)}
            />
          ))}
        </View>
        <Pressable disabled={!chosen || busy} onPress={handleGrant} style={styles.grant}>
          {busy ? (
            <ActivityIndicator size="small" color={hues.white} />
          ) : (
            <Text numberOfLines={1} style={shared.buttonText}>
              {chosen ? `Grant ${days} Days of ${chosen.name}` : 'Select a Frame or Ride to Grant'}
            </Text>
          )}
        </Pressable>
      </View>
    </RoomSheet>
  );
}

/**
 * One cell of the grid. The preview falls back to the asset key when the item has no preview URL
 * or an empty one.
 */
const Item = ({
  item,
  isChosen,
  onPress,
}: {
  item: TrialCosmetic;
  /**
   * Decided by comparing asset keys, which are also the list's keys, so they must be unique among
   * the items shown.
   */
  isChosen: boolean;
  onPress: () => void;
}) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    style={[styles.item, isChosen && styles.chosen]}
  >
    <View style={styles.preview}>
      <AssetImage uri={item.previewUrl || item.assetKey} animated={false} resizeMode="contain" />
    </View>
    <Text numberOfLines={1} style={styles.itemName}>
      {item.name}
    </Text>
    <Text style={shared.fact}>{item.category === 'frame' ? 'Avatar Frame' : 'Entrance Ride'}</Text>
    {isChosen && <Icon name="checkmark-circle" size={20} color={hues.amber[400]} style={styles.check} />}
  </Pressable>
);

/**
 * An item may take at most 49 % of the width. Without that limit, flex: 1 would stretch a single
 * item in the last row across both columns.
 */
const styles = StyleSheet.create({
  body: { flex: 1, gap: 10, padding: 14 },
  head: { gap: 10 },
  target: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  badge: {
    paddingHorizontal: 8,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(147, 51, 234, 0.3)',
    color: '#e4c9ff',
    fontSize: 9.5,
    lineHeight: 18,
    fontWeight: '900',
  },
  list: { flex: 1 },
  grid: { gap: 9, paddingBottom: 6 },
  columns: { gap: 9 },
  empty: { paddingVertical: 40, color: hues.lilac[800], fontSize: 13.5, lineHeight: 19, textAlign: 'center' },
  item: {
    flex: 1,
    maxWidth: '49%',
    alignItems: 'center',
    padding: 9,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  chosen: { borderColor: hues.amber[400], backgroundColor: 'rgba(245, 158, 11, 0.14)' },
  preview: { width: '100%', height: 92 },
  itemName: { marginTop: 5, color: hues.white, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  check: { position: 'absolute', top: 7, right: 7 },
  grant: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: PURPLE,
  },
});
