/*
 * Shows what a rocket tier pays, for each of the first three places and for everyone else in the
 * room. The parent holds the selected tab and opens the previews; the panel only reports presses
 * through `onSelect` and `onPreview`. The selected tab becomes a place from 0, which picks the
 * amounts and the days of the prizes. Gold and EXP come from the tier's reward table or a fallback
 * table, the days from the tier's own `rewards`. The room perk is the same on all tabs, but
 * appears as a card for the top places and as a strip for everyone else.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { CosmeticPreviewItem } from '@/features/cosmetics/cosmetic-preview-modal';
import { formatNumber } from '@/lib/formatters';
import { FALLBACK_TIERS } from '@/shared/room-rocket';
import type { RocketPrize, RocketRewardTable, RocketTier } from '@/shared/wire/room-activity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Tabs } from '@/ui/primitives/tabs';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { MEDALS } from '../board/rank-marks';
import { ExpIcon, ROCKET_STORE_RIDES } from '../rocket-rewards';
import { perkOf, type RoomPerk } from './perks';
import { perkPreview, prizePreview } from './previews';

/**
 * Exported for the parent, which has to keep the selected tab.
 */
export type RankTab = 'top1' | 'top2' | 'top3' | 'inRoom';

/**
 * The order matters: the index of each of the first three tabs is also the place from 0 and the
 * index into `MEDALS`. `inRoom` must therefore stay last.
 */
const RANK_TABS: { key: RankTab; label: string }[] = [
  { key: 'top1', label: 'Top 1' },
  { key: 'top2', label: 'Top 2' },
  { key: 'top3', label: 'Top 3' },
  { key: 'inRoom', label: 'Everyone else' },
];

/**
 * A tier without a table takes the one of the fallback tier with the same number, and an unknown
 * number takes the first fallback tier's. A table that exists but lacks some entries is kept; its
 * readers put 0 for missing amounts.
 */
const rewardTableOf = ({ tier, rewardTable }: RocketTier): RocketRewardTable =>
  rewardTable ?? (FALLBACK_TIERS.find((known) => known.tier === tier) ?? FALLBACK_TIERS[0]!).rewardTable;

/**
 * The panel is memoized, so it skips renders only if the parent passes the same tier object and
 * the same callbacks again.
 */
interface RewardsPanelProps {
  tier: RocketTier;
  selected: RankTab;
  onSelect: (tab: RankTab) => void;
  onPreview: (item: CosmeticPreviewItem) => void;
}

/** The rewards of the selected tier, with a tab for each place. */
export const RewardsPanel = memo(function RewardsPanel(props: RewardsPanelProps) {
  const { tier, selected, onSelect, onPreview } = props;
  const { t } = useTranslation('rooms');
  // Worked out once here, so that the strip, the card and their previews agree on the perk.
  const perk = perkOf(tier);
  // `top2` gives 1. `inRoom` gives 3, which isn't a valid place, but `TopPlace` isn't rendered for
  // that tab.
  const place = RANK_TABS.findIndex(({ key }) => key === selected);
  // The medal lookup is reached only for the first three tabs, because `inRoom` takes the icon
  // instead. The strip follows the content only on that tab, as `TopPlace` has its own perk card.
  return (
    <View style={styles.panel}>
      <Text style={styles.title}>{`${t('rocketRewardsTitle')} (T${tier.tier})`}</Text>
      <Tabs
        isUneven
        tabs={RANK_TABS.map((tab, index) => ({
          ...tab,
          color: hues.gold[600],
          icon:
            tab.key === 'inRoom' ? (
              'people'
            ) : (
              <View style={[styles.dot, { backgroundColor: MEDALS[index]!.color }]} />
            ),
        }))}
        activeKey={selected}
        onSelect={onSelect}
      />
      <View style={styles.content}>
        {selected === 'inRoom' ? (
          <EveryoneElse tier={tier} />
        ) : (
          <TopPlace tier={tier} place={place} perk={perk} onPreview={onPreview} />
        )}
      </View>
      {selected === 'inRoom' && (
        <Pressable
          accessibilityLabel="Preview room perk"
          onPress={() => onPreview(perkPreview(perk))}
          style={styles.strip}
        >
          <PerkIcon perk={perk} size={22} />
          <View style={styles.stripText}>
            <Text style={styles.stripTitle}>{perk.title}</Text>
            <Text style={styles.small}>Room perk when this rocket launches</Text>
          </View>
          <Icon name="chevron-forward" size={18} color={hues.lilac[300]} />
        </Pressable>
      )}
    </View>
  );
});

/**
 * The pin is an emoji and not a name in the icon font, so it has to be drawn as text. Its line is
 * 6 higher than the font size, which leaves room for the glyph.
 */
const PerkIcon = ({ perk: { icon }, size }: { perk: RoomPerk; size: number }) =>
  icon === '📌' ? (
    <Text style={{ fontSize: size, lineHeight: size + 6 }}>{icon}</Text>
  ) : (
    <Icon name={icon} size={size} color={hues.gold[600]} />
  );

/**
 * Props for one of the first three places.
 */
interface TopPlaceProps {
  tier: RocketTier;
  /** From 0. */
  place: number;
  perk: RoomPerk;
  onPreview: (item: CosmeticPreviewItem) => void;
}

/**
 * The whole tier is renamed to `record`, because `tier` stands for its number from here on.
 */
function TopPlace({ tier: record, place, perk, onPreview }: TopPlaceProps) {
  const { tier, rewards } = record;
  // A table without `top3`, or without an entry for this place, shows 0 gold and 0 EXP instead of
  // failing.
  const { gold = 0, exp = 0 } = rewardTableOf(record).top3?.[place] ?? {};
  // One entry per cosmetic. `slot` finds the days and the preview, `name` is printed on the card,
  // and `thing` completes the label for screen readers. The pictures stand still here. A tier
  // without a store ride shows a fixed icon, while `prizePreview` falls back to the ride of tier
  // 1.
  const prizes: { slot: RocketPrize; name: string; thing: string; art: ReactNode }[] = [
    {
      slot: 'frame',
      name: 'Avatar frame',
      thing: 'avatar frame',
      art: <AssetImage uri={`rocket/rewards/frames/${tier}.webp`} width={38} height={38} animated={false} />,
    },
    {
      slot: 'bubble',
      name: 'Chat bubble',
      thing: 'chat bubble',
      art: (
        <ChatBubble bubble={`rocket_${tier}`} animated={false} style={styles.bubble}>
          {(textStyle) => <Text style={[textStyle, styles.bubbleText]}>🚀 Hi</Text>}
        </ChatBubble>
      ),
    },
    {
      slot: 'ride',
      name: 'Store ride',
      thing: 'ride',
      art: (
        <AssetImage
          uri={ROCKET_STORE_RIDES[tier]?.icon ?? 'rides/icons/ride_black_superbike'}
          width={48}
          height={36}
          animated={false}
        />
      ),
    },
  ];
  // The first row holds the amounts, the second the three cosmetics and the perk. Only the second
  // row can be pressed.
  return (
    <>
      <View style={styles.row}>
        <View style={styles.tile}>
          <CurrencyIcon type="gold" amount={gold} size={30} />
          <View style={styles.tileText}>
            <Text style={styles.amount}>{formatNumber(gold)}</Text>
            <Text style={styles.small}>Gold coins</Text>
          </View>
        </View>
        <View style={[styles.tile, styles.expTile]}>
          <ExpIcon size={30} />
          <View style={styles.tileText}>
            <Text style={[styles.amount, styles.exp]}>{formatNumber(exp)}</Text>
            <Text style={styles.small}>EXP</Text>
          </View>
        </View>
      </View>
      <Text style={styles.heading}>Exclusive cosmetics · tap to preview</Text>
      <View style={styles.row}>
        {prizes.map(({ slot, name, thing, art }) => {
          // Without a duration in the tier, places 0, 1 and 2 get 3, 2 and 1 days. The label, the
          // chip and the preview all use this value, so they can't differ.
          const days = rewards?.[slot]?.days?.[place] ?? 3 - place;
          return (
            <PrizeCard
              key={slot}
              label={`Preview ${days} day ${thing}`}
              name={name}
              chip={`${days} days`}
              art={art}
              onPress={() => onPreview(prizePreview(slot, tier, place, days))}
            />
          );
        })}
        <PrizeCard
          label="Preview room perk"
          name={perk.short}
          chip="Room perk"
          art={<PerkIcon perk={perk} size={28} />}
          isWide
          onPress={() => onPreview(perkPreview(perk))}
        />
      </View>
    </>
  );
}

/**
 * Shared by the cosmetics and the perk, which is why the card takes finished texts and a finished
 * picture, and knows nothing of slots or days.
 */
interface PrizeCardProps {
  /**
   * Read by screen readers in place of the short texts on the card.
   */
  label: string;
  name: string;
  chip: string;
  art: ReactNode;
  /** Makes the card wider, for a longer name. */
  isWide?: boolean;
  onPress: () => void;
}

/**
 * A long name shrinks to fit its single line, whereas a long chip text is cut off.
 */
const PrizeCard = ({ label, name, chip, art, isWide, onPress }: PrizeCardProps) => (
  <Pressable accessibilityLabel={label} onPress={onPress} style={[styles.prize, isWide && styles.widePrize]}>
    <View style={styles.art}>{art}</View>
    <Text numberOfLines={1} adjustsFontSizeToFit style={styles.prizeName}>
      {name}
    </Text>
    <View style={styles.chip}>
      <Text numberOfLines={1} style={styles.chipText}>
        {chip}
      </Text>
    </View>
  </Pressable>
);

/**
 * Everyone outside the top places gets a random amount, so a range is shown here and nothing can
 * be previewed except the perk in the strip below.
 */
function EveryoneElse({ tier }: { tier: RocketTier }) {
  const { t } = useTranslation('rooms');
  // Without an audience entry the range reads 0 – 0.
  const { min = 0, max = 0 } = rewardTableOf(tier).audience ?? {};
  // The cap in the text falls back to 10 if the tier has none. The icon is given the upper end of
  // the range as its amount.
  return (
    <View style={styles.everyone}>
      <View style={styles.everyoneHeader}>
        <View style={styles.medal}>
          <Icon name="people" size={20} color={hues.brown[800]} />
        </View>
        <View style={styles.stripText}>
          <Text style={styles.stripTitle}>{t('everyoneElse')}</Text>
          <Text style={styles.small}>{t('randomPerPerson', { cap: tier.cap ?? 10 })}</Text>
        </View>
      </View>
      <View style={styles.wideTile}>
        <CurrencyIcon type="gold" amount={max} size={36} />
        <View>
          <Text style={[styles.amount, styles.range]}>{`${formatNumber(min)} – ${formatNumber(max)}`}</Text>
          <Text style={styles.small}>Gold coins per person</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * In the row of prizes, `widePrize` overrides the `flex` of `prize`. The four cards share 1 + 1 +
 * 1 + 1.16 = 4.16 parts, so the perk gets about 28% of the width left after the gaps and each
 * cosmetic about 24%.
 */
const styles = StyleSheet.create({
  panel: {
    gap: 6,
    padding: 9,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.35)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  title: { fontSize: 14, fontWeight: '800', color: hues.gold[400], textAlign: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1, borderColor: 'rgba(0, 0, 0, 0.25)' },
  // All tabs have the same height, so that the layout doesn't jump.
  content: { minHeight: 214, justifyContent: 'center', gap: 10 },
  row: { flexDirection: 'row', gap: 6 },
  tile: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.3)',
    backgroundColor: 'rgba(255, 211, 78, 0.1)',
  },
  expTile: { borderColor: 'rgba(61, 255, 176, 0.28)', backgroundColor: 'rgba(61, 255, 176, 0.09)' },
  wideTile: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 14,
    paddingVertical: 16,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.3)',
    backgroundColor: 'rgba(255, 211, 78, 0.1)',
  },
  tileText: { flex: 1 },
  amount: { fontSize: 16, lineHeight: 21, fontWeight: '900', color: hues.gold[400] },
  exp: { color: '#7dffca' },
  range: { fontSize: 19, lineHeight: 25 },
  small: { fontSize: 11.5, lineHeight: 16, color: hues.lilac[600] },
  heading: { fontSize: 11.5, lineHeight: 16, fontWeight: '600', color: hues.lilac[300], textAlign: 'center' },
  prize: {
    flex: 1,
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 1,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    backgroundColor: 'rgba(10, 3, 28, 0.45)',
  },
  widePrize: { flex: 1.16 },
  art: { height: 42, alignItems: 'center', justifyContent: 'center' },
  prizeName: { fontSize: 10.5, lineHeight: 15, fontWeight: '700', letterSpacing: -0.3, color: hues.white },
  chip: { paddingHorizontal: 7, borderRadius: 8, backgroundColor: 'rgba(168, 85, 247, 0.35)' },
  chipText: { fontSize: 10, lineHeight: 15, fontWeight: '700', color: hues.lilac[100] },
  bubble: { paddingHorizontal: 9, paddingTop: 13, paddingBottom: 4 },
  bubbleText: { fontSize: 10, lineHeight: 14, fontWeight: '900' },
  everyone: { gap: 14 },
  everyoneHeader: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  medal: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    borderWidth: 2,
    borderColor: hues.gold[100],
    backgroundColor: hues.gold[600],
  },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(10, 3, 28, 0.45)',
  },
  stripText: { flex: 1 },
  stripTitle: { fontSize: 13.5, fontWeight: '800', color: hues.white },
});
