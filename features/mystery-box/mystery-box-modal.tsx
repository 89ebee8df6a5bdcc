// A game with three chests at different prices. Each pays back a part of its price, or a multiple of it.

import { Image } from 'expo-image';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { LuckyLeaderboardModal } from '@/features/games-hub/lucky-leaderboard-modal';
import { GameInfoModal } from '@/features/minigames/game-info-modal';
import { GreedyStyleBackdrop } from '@/features/minigames/round-decor';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { formatKnown, formatNumber } from '@/lib/formatters';
import type { ChestTier } from '@/shared/wire/minigames';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { useScale } from '@/ui/scale';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { spacing } from '@/ui/theme';
import { MysteryBoxHistorySheet } from './history/mystery-box-history-sheet';
import { ChestStage } from './opening/chest-stage';
import { PrizePanel } from './opening/prize-panel';
import { SkipButton } from './opening/skip-button';
import { useChestOpening } from './opening/use-chest-opening';
import { PayoutTable } from './rules/payout-table';
import { createMysteryBoxModalStyles } from './rules/styles';
import { TierCard } from './rules/tier-card';
import { MYSTERY_BOX_TIERS } from './rules/tiers';

interface MysteryBoxModalProps {
  visible: boolean;
  /**
   * May be undefined, so check it before calculating with it here.
   */
  walletCoins?: number;
  onClose: () => void;
}

/**
 * Shortens large balances to fit the header: 2_340_000 becomes "2.3M" and 12_345 becomes "12K".
 * The value is rounded, so use it for display only. Below 10_000 the full number is shown.
 */
function shortBalance(coins: number): string {
  if (coins >= 1_000_000) return `${(coins / 1_000_000).toFixed(1)}M`;
  return coins >= 10_000 ? `${(coins / 1_000).toFixed(0)}K` : formatNumber(coins);
}

/**
 * Returns the object from the table itself, not a copy, which is why the cards can compare with
 * `one === tier`. The id must be in the table: for an unknown one this gives undefined, and
 * reading its cost or colour would throw.
 */
const tierOf = (tier: ChestTier) => MYSTERY_BOX_TIERS.find(({ id }) => id === tier)!;

/**
 * The sheet is mounted only while visible, so each opening starts with the first tier and no
 * overlay. The split also keeps the hooks of the sheet from running while it is hidden.
 */
export const MysteryBoxModal = ({ visible, ...props }: MysteryBoxModalProps) =>
  visible ? <Sheet {...props} /> : null;

/**
 * Connects the chosen tier, the chest animation and the prize. The tier and the balance go into
 * `useChestOpening`; its `state` locks the controls and drives the stage, and its `result` puts
 * the prize panel on top. Both the stage and the large button call the same `open`.
 */
function Sheet({ walletCoins, onClose }: Omit<MysteryBoxModalProps, 'visible'>) {
  const { scale, s } = useScale();
  const styles = createMysteryBoxModalStyles(scale);
  const paddingBottom = useBottomInset(spacing.xl);
  const haptics = useGameHaptics();
  // Needs at least one tier in the table. Only the id is stored, and the tier is looked up again
  // on each render.
  const [tierId, setTierId] = useState(MYSTERY_BOX_TIERS[0]!.id);
  const tier = tierOf(tierId);
  // The tier of `result` can differ from the chosen one. If a blue chest is skipped before its
  // response and green is chosen meanwhile, the late prize is still blue, so the panel looks up
  // `result.tier` instead of using `tier`.
  const { state, result, open, skip, closeResult } = useChestOpening(tier, walletCoins);
  // A single value, so that two overlays can't be open together. The history sheet stays mounted
  // and gets a flag, while the other two are mounted only when chosen.
  const [overlay, setOverlay] = useState<'history' | 'ranks' | 'rules' | null>(null);
  const closeOverlay = () => setOverlay(null);
  // Locks the tier cards and the large button and shows the skip button. Skipping makes it false
  // at once, even if the request is still running, so another chest can then be opened.
  const isBusy = state !== 'idle';
  const close = () => {
    // Otherwise this prize would appear again the next time, like a second one.
    if (result) closeResult();
    onClose();
  };

  return (
    <AppModal visible onClose={close} animationType="slide" contentStyle={{ justifyContent: 'flex-end' }}>
      <View style={styles.sheet}>
        <GreedyStyleBackdrop />
        <View style={styles.header}>
          <Image source={require('@/assets/games/mystery-box/chest_gold.webp')} style={styles.icon} />
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
              MYSTERY CHEST
            </Text>
            <Text numberOfLines={1} style={styles.subtitle}>
              Three Tiers · Up to 50× Back
            </Text>
          </View>
          <RoundButton icon="close" label="Close" onPress={onClose} />
        </View>
        <View style={styles.tools}>
          <View style={styles.wallet}>
            <CurrencyIcon type="gold" amount={walletCoins} size={s(22)} />
            <Text style={styles.walletText}>{formatKnown(walletCoins, shortBalance)}</Text>
          </View>
          <View style={styles.titles} />
          <SkipButton visible={isBusy} onPress={skip} />
          <RoundButton icon="time" label="My last 10 opens" onPress={() => setOverlay('history')} />
          <RoundButton icon="trophy" label="Lucky Leaderboard" onPress={() => setOverlay('ranks')} />
          <InfoIconButton accessibilityLabel="Rules" onPress={() => setOverlay('rules')} />
        </View>
        <ScrollView
          style={{ flexShrink: 1 }}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.body, { paddingBottom }]}
        >
          <View style={styles.tiers}>
            {MYSTERY_BOX_TIERS.map((one) => (
              <TierCard
                key={one.id}
                tier={one}
                isChosen={one === tier}
                disabled={isBusy}
                onPress={() => {
                  haptics.tap();
                  // The cards are disabled during an opening, so the stage can't change to another
                  // tier in the middle of its animation.
                  setTierId(one.id);
                }}
              />
            ))}
          </View>
          <ChestStage tier={tier} state={state} onOpen={open} />
          <PayoutTable />
          <Pressable
            disabled={isBusy}
            onPress={open}
            style={({ pressed }) => [
              styles.open,
              gradient(across(tier.grad)),
              { borderColor: tier.color, boxShadow: `0px 4px 22px ${tier.color}88` },
              isBusy && { opacity: 0.6 },
              pressed && { transform: [{ scale: 0.98 }] },
            ]}
          >
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.openText}>
              {isBusy ? 'UNLOCKING CHEST...' : `CRACK OPEN CHEST (${formatNumber(tier.cost)} GOLD)`}
            </Text>
          </Pressable>
        </ScrollView>
        {result && <PrizePanel result={result} tier={tierOf(result.tier)} onContinue={closeResult} />}
      </View>
      <MysteryBoxHistorySheet visible={overlay === 'history'} onClose={closeOverlay} />
      {overlay === 'ranks' && (
        <LuckyLeaderboardModal visible initialGame="mystery-box" lockedGame onClose={closeOverlay} />
      )}
      {overlay === 'rules' && <GameInfoModal visible gameKey="mystery_box" onClose={closeOverlay} />}
    </AppModal>
  );
}

interface RoundButtonProps {
  icon: IconName;
  /**
   * The only text a screen reader gets, since the button shows just an icon.
   */
  label: string;
  onPress: () => void;
}

/**
 * The left and right values come after the spread and replace those from `hitSlopFor`. Buttons
 * stand side by side in the tool row, and wide touch areas would overlap their neighbours.
 */
function RoundButton({ icon, label, onPress }: RoundButtonProps) {
  const { scale, hitSlopFor } = useScale();
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={{ ...hitSlopFor(34), left: 3, right: 3 }}
      onPress={onPress}
      style={createMysteryBoxModalStyles(scale).round}
    >
      <Icon name={icon} size={19} />
    </Pressable>
  );
}
