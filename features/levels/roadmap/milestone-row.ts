// The rewards of a milestone: the standard ones, and those that the server adds.
import { formatNumber } from '@/lib/formatters';
import { MILESTONE_MEDALS, TRACK_REWARDS } from '@/shared/level-rewards';
import type { LevelCosmetic, LevelReward, LevelTrack, LevelTrial } from '@/shared/wire/progression';

export interface RewardItem {
  /** "coins", "badge", "frame", "ride", or the slot of another cosmetic. */
  type: string;
  title: string;
  /** The address of a picture, or the key of a cosmetic. Empty for gold and perks. */
  assetUrl: string;
  iconUrl?: string;
  /** An amount of gold. */
  amount?: number;
  /** The gold is paid only once, and not every day. */
  isOnce?: boolean;
  description: string;
  trialDays?: number;
  /** "customId", "vip" or "svip", for rewards that can't be worn. */
  perk?: string;
  perkLabel?: string;
}

export interface MilestoneRow {
  level: number;
  bonusCoins: number;
  items: RewardItem[];
}

const entriesOf = <T>(value: unknown): T[] => (Array.isArray(value) ? value.filter(Boolean) : []);

function trialItem({ type, label, days, cosmetic }: LevelTrial): RewardItem {
  const title = `${label} (${days}-day trial)`;
  if (type !== 'cosmetic' || !cosmetic)
    return {
      type,
      title,
      assetUrl: '',
      description: `${days}-day ${label} trial.`,
      trialDays: days,
      perk: type,
      perkLabel: label,
    };
  const { slot, key = '', bubbleStyleId, asset } = cosmetic;
  const styleKey = { frame: key, bubble: bubbleStyleId || key }[slot];
  return {
    type: slot,
    title,
    assetUrl: styleKey ?? (asset?.url || key),
    iconUrl: (slot === 'ride' ? key : asset?.posterUrl || asset?.url) || undefined,
    description: `${days}-day trial: ${label}.`,
    trialDays: days,
  };
}

export function buildMilestoneRow(level: number, track: LevelTrack, reward?: LevelReward): MilestoneRow {
  const { word, frames, rides } = TRACK_REWARDS[track];
  const bonusCoins = Number.isFinite(reward?.bonusCoins) ? reward!.bonusCoins! : level * 2_000;
  const items: RewardItem[] = [
    {
      type: 'coins',
      title: `Lv.${level} Gold`,
      assetUrl: '',
      amount: bonusCoins,
      isOnce: true,
      description: `${formatNumber(bonusCoins)} Gold, 5% of the value needed to climb from Level ${Math.max(1, level - 5)} to Level ${level}.`,
    },
  ];
  if (level % 10 === 0)
    items.push({
      type: 'badge',
      title: `Lv.${level} ${word} Badge`,
      assetUrl: `level_${track}_${level}`,
      description: `Honor Level ${level} ${word} Badge unlocked and displayed across audience lists, chat, and profile.`,
    });
  const medal = MILESTONE_MEDALS[level];
  if (medal)
    items.push({
      type: 'badge',
      title: medal.title,
      assetUrl: medal.key,
      iconUrl: medal.key,
      description: `Level ${level} Milestone Achievement Medal displayed on profile.`,
    });
  const frame = frames[level];
  if (frame)
    items.push({
      type: 'frame',
      title: `Lv.${level} ${word} Frame`,
      assetUrl: frame,
      description: `Honor Avatar Frame unlocked by reaching Level ${level} in ${word} progression${track === 'pink' ? ' (rose-pink prestige)' : ''}.`,
    });
  const ride = rides[level];
  if (ride)
    items.push({
      ...ride,
      type: 'ride',
      title: `Lv.${level} ${ride.title}`,
      description: `Exclusive Level ${level} ${word} Entrance Ride.`,
    });
  for (const { slot, name, bubbleStyleId, asset, key } of entriesOf<LevelCosmetic>(reward?.cosmetics)) {
    // `frames` and `rides` already contain these.
    if (slot === 'frame' || slot === 'ride') continue;
    items.push({
      type: slot,
      title: name || `Lv.${level} ${word} Chat Bubble`,
      assetUrl: bubbleStyleId || asset?.posterUrl || asset?.url || key || '',
      description: `Exclusive Level ${level} reward: ${name || 'Chat Bubble'}.`,
    });
  }
  items.push(...entriesOf<LevelTrial>(reward?.trials).map(trialItem));
  return { level, bonusCoins, items };
}

/** The rewards of a track by level. If there are two for one level, the last one counts. */
export const rewardsByLevel = (rewards: unknown): Map<number, LevelReward> =>
  new Map(
    entriesOf<LevelReward>(rewards)
      .filter(({ level }) => typeof level === 'number')
      .map((reward) => [reward.level, reward]),
  );
