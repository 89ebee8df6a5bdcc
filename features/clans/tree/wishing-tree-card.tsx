// The tree that a family waters together: its progress, its rewards, and who has helped.

import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useEverySecond } from '@/hooks/use-every-second';
import { formatNumber } from '@/lib/formatters';
import { serverNow } from '@/lib/time/server-clock';
import type { WishingTree } from '@/shared/wire/family';
import { DAYS_FOR_REWARD } from '@/shared/wishing-tree';
import { Icon } from '@/ui/icon';
import { across, diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Loaded } from '@/ui/primitives/loaded';
import { InfoHelpModal } from '@/ui/sheets/info-help-modal';
import { InfoIconButton } from '@/ui/sheets/info-icon-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { TreeBoards } from './tree-boards';
import { TREE_RULES } from './tree-rules';
import { TreeScene } from './tree-scene';
import { goldTomorrowAt, readTree, rewardLabel, TREE_STAGES } from './tree-stages';
import { useTree } from './use-tree';

interface FamilyWishingTreeCardProps {
  clanId?: string;
  /** Whether the screen around it is visible. */
  isFocused?: boolean;
}

export const FamilyWishingTreeCard = memo(function FamilyWishingTreeCard({
  clanId,
  isFocused = true,
}: FamilyWishingTreeCardProps) {
  return clanId ? <Card clanId={clanId} isFocused={isFocused} /> : null;
});

function Card({ clanId, isFocused }: Required<FamilyWishingTreeCardProps>) {
  const { t } = useTranslation('clans');
  const [waterings, setWaterings] = useState(0);
  const [areRulesOpen, setRulesOpen] = useState(false);
  const { tree, boards, water, claim } = useTree(clanId, isFocused, () => setWaterings((count) => count + 1));
  if (!tree.data) return <Loaded of={tree} />;
  const facts = readTree(tree.data);
  const { stage, row, claimStage } = facts;
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Icon name="leaf" size={22} color={hues.green[400]} />
        <View style={styles.grow}>
          <View style={styles.line}>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {t('wishingTree')}
            </Text>
            <InfoIconButton
              variant="ghost"
              size={18}
              accessibilityLabel="Wishing Tree Rules"
              onPress={() => setRulesOpen(true)}
              style={styles.info}
            />
          </View>
          <Text numberOfLines={2} style={styles.subtitle}>{`${row.title} • ${row.subtitle}`}</Text>
        </View>
        <Text style={[styles.stage, gradient(diagonal(row.badge))]}>{t('treeStage', { stage })}</Text>
      </View>
      <TreeScene stage={stage} waterings={waterings} />
      <Timeline stage={stage} />
      <Growth facts={facts} todayCount={tree.data.todayCount ?? 0} />
      <Text style={styles.explainer}>{t('tree_claim_desc')}</Text>
      {claimStage ? (
        <Pressable
          accessibilityState={{ disabled: claim.busy, busy: claim.busy }}
          disabled={claim.busy}
          onPress={() => void claim.run(claimStage)}
          style={[styles.button, styles.claim]}
        >
          {claim.busy ? (
            <ActivityIndicator size="small" color={hues.brown[700]} />
          ) : (
            <>
              <Icon name="gift" size={21} color={hues.brown[700]} />
              <View style={styles.shrink}>
                <Text style={styles.claimText}>{t('tree_claim_button', { stage: claimStage })}</Text>
                <Text style={styles.claimNote}>{`+40k 🪙 & 🎁 (${facts.trialDays}d Trial)`}</Text>
              </View>
            </>
          )}
        </Pressable>
      ) : (
        facts.isLocked && (
          <View style={styles.lock}>
            <Icon name="lock-closed" size={15} color={hues.lilac[600]} />
            <Text style={styles.lockText}>{t('tree_claim_disabled_days')}</Text>
          </View>
        )
      )}
      <WaterButton tree={tree.data} facts={facts} isBusy={water.busy} onWater={() => void water.run()} />
      <TreeBoards boards={boards} clanId={clanId} />
      <InfoHelpModal {...TREE_RULES} visible={areRulesOpen} onClose={() => setRulesOpen(false)} />
    </View>
  );
}

type Facts = ReturnType<typeof readTree>;

interface WaterButtonProps {
  tree: WishingTree;
  facts: Facts;
  isBusy: boolean;
  onWater: () => void;
}

function WaterButton({ tree: { meWateredToday }, facts, isBusy, onWater }: WaterButtonProps) {
  const { t } = useTranslation('clans');
  const goldTomorrow = useEverySecond(() => goldTomorrowAt(facts.stage, serverNow()));
  if (meWateredToday && !isBusy)
    return (
      <View
        accessible
        accessibilityRole="button"
        accessibilityState={{ disabled: true }}
        style={[styles.button, styles.done]}
      >
        <Icon name="checkmark-circle" size={20} color={hues.green[400]} />
        <View style={styles.shrink}>
          <Text style={styles.doneText}>{t('wateredToday')}</Text>
          <Text style={styles.doneNote}>{`Come back tomorrow for +${formatNumber(goldTomorrow)} 🪙`}</Text>
        </View>
      </View>
    );
  return (
    <Pressable
      accessibilityState={{ disabled: isBusy, busy: isBusy }}
      disabled={isBusy}
      onPress={onWater}
      style={[styles.button, styles.water]}
    >
      {isBusy ? (
        <ActivityIndicator size="small" color={hues.white} />
      ) : (
        <>
          <Icon name="water" size={20} color={hues.white} />
          <Text style={styles.waterText}>{t('waterTree')}</Text>
          <Text style={styles.reward}>{rewardLabel(facts.dailyGold)}</Text>
        </>
      )}
    </Pressable>
  );
}

const Timeline = ({ stage }: { stage: number }) => (
  <View style={styles.timeline}>
    <View style={styles.track} />
    {TREE_STAGES.map(({ trialDays, title }, index) => {
      const number = index + 1;
      const isReached = stage >= number;
      return (
        <View key={title} style={styles.node}>
          <View style={[styles.knot, isReached && styles.reached, stage === number && styles.current]}>
            <Icon name={index === 0 ? 'leaf' : 'gift'} size={15} color={isReached ? hues.white : '#9a8cc0'} />
          </View>
          <Text style={[styles.nodeNumber, isReached && styles.lit]}>{number}</Text>
          <Text numberOfLines={1} style={styles.hint}>
            {index === 0 ? '10k/d' : `${trialDays}d 🎁`}
          </Text>
        </View>
      );
    })}
  </View>
);

function Growth({ facts: { exp, next, progress, days }, todayCount }: { facts: Facts; todayCount: number }) {
  const { t } = useTranslation('clans');
  const percent = Math.round(progress * 100);
  return (
    <View style={styles.growth}>
      <View style={styles.line}>
        <Icon name="sparkles" size={15} color={hues.green[300]} />
        <Text style={[styles.exp, styles.grow]}>
          {next ? t('treeExp', { exp, next }) : t('treeMaxExp', { exp })}
        </Text>
        <Text style={styles.percent}>{`${percent}%`}</Text>
      </View>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={next ? t('treeExp', { exp, next }) : t('treeMaxExp', { exp })}
        accessibilityValue={{ min: 0, max: 100, now: percent }}
        style={styles.bar}
      >
        <View style={[styles.fill, { width: `${Math.max(4, percent)}%` }]} />
      </View>
      <View style={styles.divider} />
      <View style={styles.line}>
        {[1, 2, 3].map((day) => (
          <Icon
            key={day}
            name="water"
            size={15}
            color={days >= day ? hues.sky[400] : 'rgba(255, 255, 255, 0.2)'}
          />
        ))}
        <Text numberOfLines={1} style={[styles.days, styles.grow]}>
          {t('tree_days_progress', { current: Math.min(days, DAYS_FOR_REWARD), total: DAYS_FOR_REWARD })}
        </Text>
        <Text style={styles.today}>{`${todayCount} watered today`}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    gap: 12,
    padding: 13,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(74, 222, 128, 0.3)',
    ...gradient(diagonal(['rgba(36, 74, 80, 0.6)', 'rgba(46, 20, 92, 0.7)', 'rgba(24, 8, 56, 0.85)'])),
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 9 },
  grow: { flex: 1 },
  shrink: { flexShrink: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  title: {
    flexShrink: 1,
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: 19,
    lineHeight: 28,
  },
  info: { padding: 2 },
  subtitle: { color: '#b8e6c8', fontSize: 11.5, lineHeight: 17 },
  stage: {
    paddingHorizontal: 11,
    borderRadius: 14,
    overflow: 'hidden',
    color: '#12042e',
    fontSize: 12,
    lineHeight: 27,
    fontWeight: '900',
  },
  timeline: { flexDirection: 'row' },
  track: {
    position: 'absolute',
    top: 16,
    left: '10%',
    right: '10%',
    height: 3,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  node: { flex: 1, alignItems: 'center' },
  knot: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 34,
    height: 34,
    borderRadius: 17,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: '#2b1758',
  },
  reached: { borderColor: hues.green[300], backgroundColor: hues.green[600] },
  current: { borderColor: hues.yellow[300], boxShadow: '0px 0px 14px rgba(253, 224, 71, 0.7)' },
  nodeNumber: { marginTop: 3, color: '#9a8cc0', fontSize: 11, lineHeight: 15, fontWeight: '800' },
  lit: { color: hues.white },
  hint: { color: hues.lilac[600], fontSize: 10, lineHeight: 15, fontWeight: '700' },
  growth: { gap: 9, padding: 12, borderRadius: 18, backgroundColor: 'rgba(10, 4, 32, 0.45)' },
  exp: { color: '#d6ffe2', fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  percent: { color: hues.green[400], fontSize: 13, lineHeight: 18, fontWeight: '900' },
  bar: { height: 10, borderRadius: 5, overflow: 'hidden', backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  fill: { height: 10, borderRadius: 5, ...gradient(across([hues.green[600], hues.green[400], '#d9f99d'])) },
  divider: { height: 1, backgroundColor: 'rgba(255, 255, 255, 0.08)' },
  days: { marginStart: 4, color: '#cfe8ff', fontSize: 12, lineHeight: 17, fontWeight: '600' },
  today: {
    paddingHorizontal: 9,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(56, 189, 248, 0.18)',
    color: hues.sky[300],
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '800',
  },
  explainer: { color: hues.lilac[600], fontSize: 12, lineHeight: 18, textAlign: 'center' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 54,
    paddingHorizontal: 16,
    paddingVertical: 7,
    borderRadius: 27,
  },
  claim: {
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
    boxShadow: '0px 4px 20px rgba(255, 190, 60, 0.5)',
  },
  claimText: {
    color: hues.brown[700],
    fontSize: 14.5,
    lineHeight: 21,
    fontWeight: '900',
    textAlign: 'center',
  },
  claimNote: { color: '#6b3f00', fontSize: 11.5, lineHeight: 17, fontWeight: '800', textAlign: 'center' },
  lock: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  lockText: { flexShrink: 1, color: '#cdbdf2', fontSize: 12.5, lineHeight: 18 },
  water: {
    ...gradient(diagonal([hues.emerald[400], hues.green[600], '#047857'])),
    boxShadow: '0px 4px 20px rgba(34, 197, 94, 0.45)',
  },
  waterText: { flexShrink: 1, color: hues.white, fontSize: 16, lineHeight: 23, fontWeight: '900' },
  reward: {
    paddingHorizontal: 10,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
    color: hues.yellow[200],
    fontSize: 13,
    lineHeight: 24,
    fontWeight: '900',
  },
  done: {
    borderWidth: 1,
    borderColor: 'rgba(74, 222, 128, 0.35)',
    backgroundColor: 'rgba(74, 222, 128, 0.1)',
  },
  doneText: { color: '#bbf7d0', fontSize: 14.5, lineHeight: 21, fontWeight: '800' },
  doneNote: { color: '#9fcfb2', fontSize: 11.5, lineHeight: 17 },
});
