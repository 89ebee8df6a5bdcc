/*
 * Lists the rings that a couple have given each other and lets the owner pick the one shown on the
 * profile. One query loads the rings, and the component splits them by sender into the lists
 * behind the three tabs. Whether the viewer is the owner decides the subtitle, the tabs, the
 * wording of the tags and whether rows get a button. A tap on that button goes through a single
 * shared deed, which sets or clears the showcased ring and names the ring and couple queries as
 * changed.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { env } from '@/config/env';
import { RingFallbackIcon } from '@/features/cosmetics/ring-fallback-icon';
import { StaticFirstTile } from '@/features/cosmetics/static-first-tile';
import { getCpRingShowcase, selectShowcaseRing } from '@/features/social/api';
import { COUPLE_KEYS } from '@/features/social/relations';
import { useDeed } from '@/hooks/use-deed';
import { listOf } from '@/lib/api/json';
import { formatDay, formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { RingGift } from '@/shared/wire/social';
import { useAuthStore } from '@/store/auth.store';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { StateBlock } from '@/ui/primitives/state-block';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, tint } from '@/ui/theme';

/**
 * These values are also the keys of the lists and of the titles for an empty list, so a new filter
 * needs an entry in both.
 */
type Filter = 'all' | 'you_gave' | 'they_gave';

interface CpRingShowcaseModalProps {
  visible: boolean;
  onClose: () => void;
  /** Empty for the owner's rings with all partners. */
  partnerId: string;
  /**
   * Used in the tags and in the title for an empty list; without it they say "They".
   */
  partnerName?: string;
  /**
   * Whose showcase this is. Left out, it means the signed-in user.
   */
  ownerId?: string;
}

/** The rings of a couple. The owner chooses the one that the profile shows. */
export const CpRingShowcaseModal = ({ visible, ...props }: CpRingShowcaseModalProps) =>
  visible ? <Showcase {...props} /> : null;

/**
 * Mounted only while the sheet is open, so each opening starts again with the "all" filter.
 */
function Showcase({ onClose, partnerId, partnerName, ownerId }: Omit<CpRingShowcaseModalProps, 'visible'>) {
  const me = useAuthStore((s) => s.userId);
  const bottom = useBottomInset(32);
  const [filter, setFilter] = useState<Filter>('all');
  // Works as a toggle. Choosing a ring that isn't showcased sends its id; choosing the showcased
  // one sends null, which clears the choice.
  const choice = useDeed(({ id, isShowcased }: RingGift) => selectShowcaseRing(isShowcased ? null : id), {
    changes: [APP_QUERY_KEYS.bonds.rings(), ...COUPLE_KEYS],
    failure: () => {},
  });
  // The key holds both the partner and the owner, so one couple's rings don't appear under
  // another's. The word "me" stands in for a missing ownerId in the key alone; the request gets
  // ownerId as it came.
  const answer = useQuery({
    queryKey: APP_QUERY_KEYS.bonds.rings(partnerId, ownerId ?? 'me'),
    queryFn: () => getCpRingShowcase(partnerId, ownerId),
  });
  const rings = listOf(answer.data);
  // Visitors get no tabs, so their filter stays at "all" and they see the whole list.
  const isOwner = !ownerId || ownerId === me;
  const partner = partnerName || 'They';
  // Together with theirs this splits the list without overlap. With five rings, two of them sent
  // by the user, the tabs read 5, 2 and 3. The counts appear once data has arrived, so that a list
  // still loading isn't labelled as 0.
  const mine = rings.filter(({ senderId }) => senderId === me);
  const theirs = rings.filter(({ senderId }) => senderId !== me);
  const lists = { all: rings, you_gave: mine, they_gave: theirs };
  const tabs: [Filter, string][] = [
    ['all', 'All'],
    ['you_gave', '💝 You gave'],
    ['they_gave', '💖 They gave'],
  ];
  const emptyTitles = {
    all: 'No Rings Exchanged Yet',
    you_gave: "You haven't gifted any rings yet",
    they_gave: `${partner} haven't gifted any rings yet`,
  };
  // The list is also empty before the data arrives, so the empty state is wrapped in Loaded, which
  // receives the query itself and not just its rings.
  return (
    <RoomSheet
      visible
      onClose={onClose}
      maxHeight="85%"
      minHeight={420}
      backdropColor={colors.surface.backdrop}
      title="💍 Ring Showcase"
      subtitle={isOwner ? 'Rings you received. Tap one to show it on your profile' : 'Rings received'}
      style={styles.sheet}
    >
      {isOwner && (
        <Tabs
          isSmall
          tabs={tabs.map(([key, label]) => ({
            key,
            label: answer.data ? `${label} (${lists[key].length})` : label,
          }))}
          activeKey={filter}
          onSelect={setFilter}
          style={styles.tabs}
        />
      )}
      <FlatList
        data={lists[filter]}
        keyExtractor={({ id }) => id}
        contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
        ListEmptyComponent={
          <Loaded of={answer}>
            <StateBlock
              icon="💍"
              title={emptyTitles[filter]}
              text="Rings gifted from the Store will shine here in your shared intimacy showcase!"
            />
          </Loaded>
        }
        renderItem={({ item }) => {
          // Without the isOwner check, a visitor who sent one of these rings would see the owner's
          // wording. Visitors get the neutral "Gift:" tag on each ring instead.
          const isMine = isOwner && item.senderId === me;
          // A ring can be chosen only if the viewer is the owner and also sent or received it.
          const isInvolved = me === item.receiverId || me === item.senderId;
          return (
            <RingRow
              ring={item}
              isMine={isMine}
              tag={isMine ? '💝 You gave:' : isOwner ? `💖 ${partner} gave:` : '💖 Gift:'}
              canChoose={isOwner && isInvolved}
              isBusy={choice.busy}
              onChoose={() => void choice.run(item)}
            />
          );
        }}
      />
    </RoomSheet>
  );
}

interface RingRowProps {
  /**
   * Decides the row's colours: gold for a ring the user gave, pink for the others.
   */
  ring: RingGift;
  /** Whether the user gave this ring. */
  isMine: boolean;
  tag: string;
  /**
   * If false, the button gives way to a plain star, which appears only on the showcased ring.
   */
  canChoose: boolean;
  /**
   * Comes from the deed that all rows share, so the buttons of all rows are disabled while one
   * choice is being sent.
   */
  isBusy: boolean;
  onChoose: () => void;
}

/**
 * Leading slashes are cut from iconUrl before it is joined to the CDN path, so "/rings/a.png" ends
 * in "/v2/rings/a.png" without a double slash. A ring without an iconUrl gets the fallback icon in
 * the same size of 44. The date is tested with !! so that a missing value renders nothing, not a
 * bare value outside a Text.
 */
function RingRow({ ring, isMine, tag, canChoose, isBusy, onChoose }: RingRowProps) {
  const { ringName, iconUrl, ringCost, sentAt, isShowcased } = ring;
  return (
    <View style={[styles.row, isMine ? styles.mine : styles.theirs]}>
      <View style={styles.picture}>
        {iconUrl ? (
          <StaticFirstTile
            itemKey={iconUrl}
            category="ring"
            name={ringName}
            size={44}
            fallbackUrl={`${env.cdnBaseUrl}/v2/${iconUrl.replace(/^\/+/, '')}`}
            style={styles.bare}
          />
        ) : (
          <RingFallbackIcon name={ringName} size={44} />
        )}
      </View>
      <View style={styles.grow}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.tag, styles.grow, isMine && styles.mineText]}>
            {tag}
          </Text>
          {!!sentAt && (
            <Text style={styles.date}>{formatDay(sentAt, { month: 'short', day: 'numeric' })}</Text>
          )}
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {ringName}
        </Text>
        <View style={styles.line}>
          <CurrencyIcon type="superCoins" amount={ringCost} size={14} />
          <Text style={styles.cost}>{`${formatNumber(ringCost)} SC`}</Text>
        </View>
      </View>
      {canChoose ? (
        <Pressable
          accessibilityLabel={isShowcased ? 'Remove from profile' : 'Show on profile'}
          disabled={isBusy}
          hitSlop={8}
          onPress={onChoose}
          style={[styles.choose, isShowcased && styles.chosen]}
        >
          <Text style={[styles.chooseText, isShowcased && styles.chosenText]}>
            {isShowcased ? '★ Showing' : 'Showcase'}
          </Text>
        </Pressable>
      ) : (
        isShowcased && <Text style={styles.star}>★</Text>
      )}
    </View>
  );
}

/**
 * The list's flexGrow lets its content fill the sheet even when it is short, which leaves the
 * empty state the full height. Rows take their border width from row and their colours from mine
 * or theirs, so one of the two must be applied with it.
 */
const styles = StyleSheet.create({
  sheet: { borderColor: colors.border.gold, backgroundColor: colors.surface.sheet },
  tabs: { marginHorizontal: 16, marginTop: 12 },
  list: { flexGrow: 1, gap: 10, paddingHorizontal: 16, paddingTop: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 11,
    borderRadius: 20,
    borderWidth: 1,
  },
  mine: { borderColor: colors.border.gold, backgroundColor: colors.surface.gold },
  theirs: { borderColor: tint(colors.accent.pink, 0.45), backgroundColor: tint(colors.accent.pink, 0.15) },
  picture: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: colors.surface.sunken,
  },
  bare: { backgroundColor: 'transparent' },
  grow: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  tag: { fontSize: 12, lineHeight: 18, fontWeight: '700', color: colors.text.pink },
  mineText: { color: colors.text.gold },
  date: { fontSize: 11.5, lineHeight: 17, color: colors.text.quiet },
  name: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
  cost: { fontSize: 12.5, lineHeight: 18, color: colors.text.gold },
  choose: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: colors.border.gold,
  },
  chosen: { backgroundColor: colors.accent.gold },
  chooseText: { fontSize: 12.5, lineHeight: 18, fontWeight: '800', color: colors.accent.gold },
  chosenText: { color: colors.onGold },
  star: { fontSize: 20, lineHeight: 28, color: colors.accent.gold },
});
