/*
 * Shows the room's partners as a horizontal row of slots, followed by placeholders for the places
 * still free. The number of placeholders is worked out from the partners and the allowed maximum
 * on each render, so no state is kept here. Adding and removing are left to the parent through
 * callbacks, and the row changes once a new status arrives.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { Face } from './face';
import type { BountyStatus } from './progress';

/**
 * Number of slots to show when the status gives no maximum.
 */
const MIN_SLOTS = 2;

/**
 * Taken from the status type, so it follows changes there. NonNullable is needed because the list
 * is optional in a partial status.
 */
export type Partner = NonNullable<BountyStatus['partners']>[number];

interface SquadProps {
  /**
   * Supplies both the partners and the maximum; the slot numbers are positions in its partner
   * list, counted from 1.
   */
  status: BountyStatus;
  /**
   * Decides whether the header's add button and the remove crosses exist, and how the free slots
   * are worded and coloured.
   */
  mayManage: boolean;
  onAdd: () => void;
  /**
   * Gets the whole partner and not just an ID, so the parent has the name at hand as well.
   */
  onRemove: (partner: Partner) => void;
}

/** The partners who share the owner's reward, and the free places. */
export function Squad({ status, mayManage, onAdd, onRemove }: SquadProps) {
  const partners = listOf(status.partners);
  // The "||" makes a maximum of 0 fall back too, where "??" would keep it and show no free slots.
  const slots = status.maxPartnersAllowed || MIN_SLOTS;
  // With 3 slots and 1 partner, 2 places are free and are labelled Slot 2 and Slot 3. The lower
  // limit of 0 matters when there are more partners than slots: Array.from would treat a negative
  // length as 0, but the count itself stays meaningful for the check on the add button.
  const free = Math.max(0, slots - partners.length);
  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={styles.title}>
            Room Partners
          </Text>
          <Text style={styles.line}>{`${partners.length} / ${slots} slots filled`}</Text>
        </View>
        {mayManage && free > 0 && (
          <Pressable accessibilityLabel="Add Partner" hitSlop={8} onPress={onAdd} style={styles.add}>
            <Icon name="person-add" size={14} color={hues.brown[700]} />
            <Text style={styles.addText}>+ Add Partner</Text>
          </Pressable>
        )}
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.slots}>
        {partners.map((partner, index) => (
          <View key={partner.userId} style={styles.slot}>
            <View style={styles.ring}>
              <Face avatarUrl={partner.avatarUrl} name={partner.userName || 'P'} size={56} />
            </View>
            {mayManage && (
              <Pressable
                accessibilityLabel={`Remove ${partner.userName || 'partner'}`}
                hitSlop={8}
                onPress={() => onRemove(partner)}
                style={styles.remove}
              >
                <Icon name="close" size={12} />
              </Pressable>
            )}
            <Text numberOfLines={1} style={styles.name}>
              {partner.userName || `Partner ${index + 1}`}
            </Text>
            <Text style={styles.tag}>{`Slot ${index + 1}`}</Text>
          </View>
        ))}
        {Array.from({ length: free }, (_, place) => (
          <Pressable
            key={place}
            accessibilityLabel={`${mayManage ? 'Add Partner' : 'Empty Slot'}: Slot ${partners.length + place + 1}`}
            onPress={onAdd}
            style={styles.slot}
          >
            <View style={[styles.ring, styles.emptyRing, mayManage && styles.openRing]}>
              <Icon name="add" size={26} color={mayManage ? hues.amber[400] : 'rgba(255, 255, 255, 0.35)'} />
            </View>
            <Text numberOfLines={1} style={[styles.name, mayManage ? styles.open : styles.faint]}>
              {mayManage ? '+ Add Partner' : 'Empty Slot'}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The ring is 64 wide with a border of 2, which leaves 60 inside and a gap of 2 around the face of
 * 56. Centred in a slot of 88, it ends 12 from the slot's edge. The remove cross covers 8 to 30
 * from that edge, so it overlaps the ring and sticks out by 4. It uses "end" and not "right" so
 * that it changes sides in right-to-left layouts. Changing one of these sizes means adjusting the
 * others.
 */
const styles = StyleSheet.create({
  section: {
    gap: 12,
    paddingVertical: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(196, 181, 253, 0.22)',
    backgroundColor: 'rgba(76, 29, 149, 0.28)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 14 },
  titles: { flex: 1 },
  title: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 23, color: hues.white },
  line: { fontSize: 12, lineHeight: 17, color: '#c9bdea' },
  add: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: hues.amber[400],
  },
  addText: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.brown[700] },
  slots: { gap: 10, paddingHorizontal: 14 },
  slot: { width: 88, alignItems: 'center', gap: 2 },
  ring: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    borderRadius: 32,
    borderWidth: 2,
    borderColor: hues.amber[400],
  },
  emptyRing: { borderStyle: 'dashed', borderColor: 'rgba(255, 255, 255, 0.3)' },
  openRing: { borderColor: hues.amber[400], backgroundColor: 'rgba(251, 191, 36, 0.1)' },
  remove: {
    position: 'absolute',
    top: -2,
    end: 8,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    borderWidth: 1.5,
    borderColor: '#2a0e5c',
    backgroundColor: hues.red[500],
  },
  name: { maxWidth: '100%', fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.white },
  open: { color: hues.amber[300] },
  faint: { color: 'rgba(255, 255, 255, 0.5)' },
  tag: { fontSize: 11, lineHeight: 15, color: '#c9bdea' },
});
