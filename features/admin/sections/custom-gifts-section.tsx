// Gifts with their own animation, made for one customer and offered to everybody.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { EventArtImage } from '@/features/campaigns/event-art-image';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import { askToDiscard } from '@/lib/ask-to-discard';
import { formatNumber } from '@/lib/formatters';
import type { CustomizationGift, CustomizationGiftBody } from '@/shared/wire/admin-content';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Field } from '../fields';
import { ADMIN_KEYS } from '../keys';
import { PersonField, useAccountId } from '../person-field';
import { Pill } from '../rows';
import { Section } from '../section';
import { useAction } from '../use-action';
import {
  createAdminCustomizationGift,
  listAdminCustomizationGifts,
  reorderAdminCustomizationGifts,
  toggleAdminCustomizationGift,
  updateAdminCustomizationGift,
} from './api';
import { type GiftForm, giftBodyOf, giftFormOf, mistakeIn } from './gift-form';
import { Sheet } from './sheet';
import { Toggle } from './toggle';

/**
 * Reordering, switching and saving all alter the same list, so the three actions share this.
 */
const changes = [ADMIN_KEYS.customGifts];

export function CustomGiftsSection() {
  // Null means that the sheet is closed, 'new' opens it blank, and a gift opens it for editing.
  // The sheet is mounted only while this is set, so each opening starts with a fresh form.
  const [editing, setEditing] = useState<CustomizationGift | 'new' | null>(null);
  const list = useQuery({ queryKey: ADMIN_KEYS.customGifts, queryFn: listAdminCustomizationGifts });
  const gifts = list.data ?? [];
  // While an order is being saved, `busy` disables the arrows on every card. A second move would
  // otherwise be worked out from the old order.
  const reorder = useAction(reorderAdminCustomizationGifts, {
    changes,
    failure: ['Error', 'Failed to reorder gifts'],
  });
  // Takes the gift out and puts it back at `to`, which is its index in the finished list. With
  // gifts A, B, C, `move(2, 1)` first leaves A, B and then gives A, C, B, which is sent as A = 1,
  // C = 2, B = 3.
  const move = (from: number, to: number) => {
    // `filter` makes a new array, so the `splice` below doesn't alter the query's cached list.
    const moved = gifts.filter((_, index) => index !== from);
    // `from` is the index of a rendered card, so the gift exists. The first card's up arrow and
    // the last card's down arrow are disabled, which keeps `to` inside the list.
    moved.splice(to, 0, gifts[from]!);
    // The whole list is numbered again from 1, not just the two gifts that changed places, so the
    // order sent has no gaps or duplicates.
    void reorder.run(moved.map(({ _id }, index) => ({ giftId: _id, sortOrder: index + 1 })));
  };
  return (
    <>
      <Section
        icon="gift"
        color={colors.accent.gold}
        title="Customized Gifts"
        load={list}
        action={<Pill icon="add" label="Add Gift" tone="gold" onPress={() => setEditing('new')} />}
        tools={<Text style={styles.fact}>Signature video gifts linked to VIP user profiles</Text>}
      >
        {gifts.length === 0 && (
          <View style={styles.none}>
            <Icon name="gift-outline" size={38} color="#5d5380" />
            <Text style={styles.fact}>No customized gifts found</Text>
          </View>
        )}
        {gifts.map((gift, index) => (
          <GiftCard
            key={gift._id}
            gift={gift}
            place={index}
            isLast={index === gifts.length - 1}
            isMoving={reorder.busy}
            onMove={(by) => move(index, index + by)}
            onEdit={() => setEditing(gift)}
          />
        ))}
      </Section>
      {editing && <GiftSheet gift={editing === 'new' ? null : editing} onClose={() => setEditing(null)} />}
    </>
  );
}

interface GiftCardProps {
  gift: CustomizationGift;
  /**
   * Counted from zero; the card shows it plus one, so the first gift is #1.
   */
  place: number;
  isLast: boolean;
  /**
   * True for all cards while any one move is being saved.
   */
  isMoving: boolean;
  /**
   * Passes a step, not a position: -1 is up and 1 is down. The section adds it to the card's
   * index.
   */
  onMove: (by: 1 | -1) => void;
  onEdit: () => void;
}

function GiftCard({ gift, place, isLast, isMoving, onMove, onEdit }: GiftCardProps) {
  // Each card has its own action, because several gifts may be changing at the same time.
  const toggle = useAction(toggleAdminCustomizationGift, {
    changes,
    failure: ['Error', 'Failed to update gift status'],
  });
  // A gift without a price is shown as costing 0 Gold.
  const { name, coinCost = 0, iconUrl, isActive, meta } = gift;
  // `||` also skips an empty display name, which `??` would keep. The result is used in the
  // accessibility labels of the switch and arrows too, so that a screen reader can tell the cards
  // apart.
  const title = meta?.displayName || name;
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <Text style={styles.place}>{`#${place + 1}`}</Text>
        <View style={styles.picture}>
          {iconUrl ? (
            <EventArtImage source={{ uri: iconUrl }} style={StyleSheet.absoluteFill} />
          ) : (
            <Icon name="gift" size={22} color={colors.text.faint} />
          )}
        </View>
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text style={styles.fact}>{`ID: ${meta?.profileId || '—'}`}</Text>
          <Text style={styles.price}>{`${formatNumber(coinCost)} Gold`}</Text>
        </View>
        <View style={styles.state}>
          <Toggle
            label={`${title}: active`}
            value={isActive}
            onChange={(isOn) => void toggle.run(gift._id, isOn)}
          />
          <Text style={[styles.fact, isActive && styles.on]}>{isActive ? 'Active' : 'Disabled'}</Text>
        </View>
      </View>
      <View style={styles.line}>
        <Arrow
          icon="arrow-up"
          label={`Move ${title} up`}
          disabled={isMoving || place === 0}
          onPress={() => onMove(-1)}
        />
        <Arrow
          icon="arrow-down"
          label={`Move ${title} down`}
          disabled={isMoving || isLast}
          onPress={() => onMove(1)}
        />
        <View style={styles.words} />
        <Pill icon="pencil" label="Edit" onPress={onEdit} />
      </View>
    </View>
  );
}

interface ArrowProps {
  icon: IconName;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The icon has no text, so the label is what a screen reader announces. `hitSlop` adds 4 on each
 * side, which makes the 42 × 36 button react to touches within 50 × 44.
 */
const Arrow = ({ icon, label, disabled, onPress }: ArrowProps) => (
  <Pressable
    accessibilityLabel={label}
    disabled={disabled}
    hitSlop={4}
    onPress={onPress}
    style={styles.arrow}
  >
    <Icon name={icon} size={17} />
  </Pressable>
);

/**
 * Each entry holds the form key, label, placeholder and capitalization, in the order in which the
 * sheet destructures them. `as const` keeps the keys as literal types, which `form[key]` needs.
 */
const PROFILE_FIELDS = [
  ['displayName', 'Display Name *', 'e.g. 𝓢𝓱𝓪𝓷𝓪𝔂𝓪 👑', 'sentences'],
  ['profileId', 'Profile ID (Displayed on Tile) *', 'e.g. E024A6', 'characters'],
] as const;
/**
 * Kept apart from the profile fields because these come after the price and turn off
 * capitalization and autocorrection, either of which could spoil a URL or key.
 */
const FILE_FIELDS = [
  ['iconUrl', 'Avatar / Icon URL (Optional)', 'https://... (defaults to user avatar)'],
  ['videoUrl', 'Video Animation URL *', 'https://cdn.../v2/gift.mp4'],
  ['assetKey', 'Asset Key (Optional)', 'gifts/animations/gift_custom_...'],
] as const;

/**
 * Creates a gift if `gift` is null and otherwise updates that one. The title, the checks and the
 * success message follow the same distinction.
 */
function GiftSheet({ gift, ...props }: { gift: CustomizationGift | null; onClose: () => void }) {
  // The sheet can be left during a save, so the save may finish when the sheet is already gone.
  // Every way out uses this wrapped callback, not `props.onClose`.
  const close = useCloseIfMounted(props.onClose);
  // Built once and never replaced, because `leave` compares the current form with this very
  // object. Building it on each render would make every form look edited.
  const [initialForm] = useState(() => giftFormOf(gift));
  const [form, setForm] = useState(initialForm);
  // The field keeps showing what was typed, while `submit` sends this id in its place.
  const userId = useAccountId(form.userId);
  // Merges into the latest form, so two changes in quick succession don't overwrite each other.
  // Each call makes a new object, so the form counts as edited even after the old text is typed in
  // again.
  const change = (part: Partial<GiftForm>) => setForm((old) => ({ ...old, ...part }));
  const save = useAction(
    (body: CustomizationGiftBody) =>
      gift ? updateAdminCustomizationGift(gift._id, body) : createAdminCustomizationGift(body),
    {
      changes,
      failure: ['Error', 'Failed to save gift'],
      onDone() {
        close();
        AppAlert.alert('Success', gift ? 'Gift updated successfully' : 'Gift created successfully');
      },
    },
  );
  const submit = () => {
    // Nothing is sent until this finds no mistake. The second argument tells the check whether the
    // gift is new, and the text it returns is shown as it is.
    const mistake = mistakeIn(form, gift === null);
    if (mistake) AppAlert.alert('Error', mistake);
    else void save.run(giftBodyOf({ ...form, userId }));
  };
  // Asks only if there are edits and no save is running. An untouched form closes at once, and so
  // does an edited one that is already being saved.
  const leave = () => (form !== initialForm && !save.busy ? askToDiscard(close) : close());
  return (
    <Sheet title={gift ? 'Edit Customized Gift' : 'Add Customized Gift'} onClose={leave}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <PersonField
          label="User ID (Account ID) *"
          value={form.userId}
          onChangeText={(text) => change({ userId: text })}
        />
        {PROFILE_FIELDS.map(([key, label, placeholder, autoCapitalize]) => (
          <Field
            key={key}
            label={label}
            placeholder={placeholder}
            autoCapitalize={autoCapitalize}
            value={form[key]}
            onChangeText={(text) => change({ [key]: text })}
          />
        ))}
        <Field
          label="Coin Cost (Gold) *"
          placeholder="200000"
          keyboardType="numeric"
          value={form.price}
          onChangeText={(price) => change({ price })}
        />
        {FILE_FIELDS.map(([key, label, placeholder]) => (
          <Field
            key={key}
            label={label}
            placeholder={placeholder}
            autoCapitalize="none"
            autoCorrect={false}
            value={form[key]}
            onChangeText={(text) => change({ [key]: text })}
          />
        ))}
        <View style={styles.line}>
          <Text style={[styles.title, styles.words]}>Active in Gift Catalog</Text>
          <Toggle
            label="Active in Gift Catalog"
            value={form.isActive}
            onChange={(isActive) => change({ isActive })}
          />
        </View>
        <View style={styles.line}>
          <Pill label="Cancel" disabled={save.busy} onPress={close} style={styles.button} />
          <Pill label="Save" tone="gold" busy={save.busy} hasSpinner onPress={submit} style={styles.button} />
        </View>
      </ScrollView>
    </Sheet>
  );
}

/**
 * `words` takes up the free width of a line. An empty view with this style sits between the arrows
 * and the Edit button, which pushes Edit to the right edge.
 */
const styles = StyleSheet.create({
  fact: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16 },
  none: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  card: { gap: 8, padding: 10, borderRadius: 14, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  place: { minWidth: 24, color: hues.gold[500], fontSize: 12.5, lineHeight: 18, fontWeight: '900' },
  picture: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    overflow: 'hidden',
    backgroundColor: 'rgba(8, 4, 20, 0.5)',
  },
  words: { flex: 1 },
  title: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  price: { color: hues.gold[500], fontSize: 12.5, lineHeight: 17, fontWeight: '800' },
  state: { alignItems: 'center', gap: 2 },
  on: { color: '#63e9a0' },
  arrow: {
    width: 42,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.09)',
  },
  form: { gap: 10, paddingBottom: 18 },
  button: { flex: 1, minHeight: 46 },
});
