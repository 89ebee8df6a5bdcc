import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { listOf } from '@/lib/api/json';
import type { CampaignEvent, CampaignReward } from '@/shared/wire/campaign';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { down, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { getEventThemeArt } from '../art';
import { EventArtImage } from '../event-art-image';
import { Amount } from './amount';

const STYLES: Record<number, { color: string; sign: string }> = {
  1: { color: '#ffd35c', sign: '🥇' },
  2: { color: '#d5dcea', sign: '🥈' },
  3: { color: '#e39a5c', sign: '🥉' },
};
const OTHERS = { color: '#ff9d3c', sign: '🏆' };

export interface PrizeTheme {
  key: string;
  name: string;
  uri?: string | null;
}

interface RewardCardProps {
  reward: CampaignReward;
  assets: NonNullable<CampaignEvent['assets']>;
  avatarUrl?: string | null;
  onPreviewTheme: (theme: PrizeTheme, days: number | null) => void;
  onPreviewFrame: (title: string, frameKey: string, days: number | null) => void;
}

/** The prizes for a range of places. Each can be previewed. */
export const RewardCard = memo(function RewardCard({
  reward,
  assets,
  avatarUrl,
  onPreviewTheme,
  onPreviewFrame,
}: RewardCardProps) {
  const { t } = useTranslation('common');
  const { fromRank, toRank, goldCoins = 0, frameKey, themeKeys } = reward;
  const { color, sign } = STYLES[fromRank] ?? OTHERS;
  const places = fromRank === toRank ? `#${fromRank}` : `#${fromRank}–${toRank}`;
  const frameDays = reward.frameDays ?? null;
  const themeDays = reward.themeDays ?? null;
  const frameName = assets[frameKey ?? '']?.name ?? t('eventFrame');
  return (
    <View style={[styles.card, { borderColor: `${color}99` }, gradient(down([`${color}2e`, `${color}08`]))]}>
      <View style={styles.head}>
        <Text numberOfLines={1} style={[styles.places, { color, borderColor: `${color}80` }]}>
          {`${sign} ${t('eventRankLabel')} ${places}`}
        </Text>
        {goldCoins > 0 && (
          <View style={styles.gold}>
            <Amount amount={goldCoins} size={18} style={styles.goldText} />
          </View>
        )}
      </View>
      <View style={styles.prizes}>
        {frameKey && (
          <Prize
            name={frameName}
            days={frameDays}
            onPress={() => onPreviewFrame(frameName, frameKey, frameDays)}
          >
            <Avatar uri={avatarUrl} avatarFrame={frameKey} size={40} priority />
          </Prize>
        )}
        {listOf(themeKeys).map((key) => {
          const { name = key, previewUrl: uri } = assets[key] ?? {};
          const art = getEventThemeArt(key);
          return (
            <Prize
              key={key}
              name={name}
              days={themeDays}
              onPress={() => onPreviewTheme({ key, name, uri }, themeDays)}
            >
              <View style={styles.theme}>
                {art ? (
                  <EventArtImage source={art} style={StyleSheet.absoluteFill} />
                ) : (
                  uri && <AssetImage uri={uri} animated={false} resizeMode="cover" />
                )}
                <View style={styles.expand}>
                  <Icon name="expand" size={9} />
                </View>
              </View>
            </Prize>
          );
        })}
      </View>
    </View>
  );
});

interface PrizeProps {
  name: string;
  /** Null if the prize is permanent. */
  days: number | null;
  onPress: () => void;
  children: ReactNode;
}

function Prize({ name, days, onPress, children }: PrizeProps) {
  const { t } = useTranslation('common');
  return (
    <Pressable
      accessibilityLabel={`${name}, ${days ?? 'permanent'} days. Tap to preview`}
      onPress={onPress}
      style={styles.prize}
    >
      <View style={styles.stage}>{children}</View>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.8} style={styles.days}>
        {days === null ? t('eventPermanent') : `${days}d`}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { width: 268, gap: 10, padding: 11, borderRadius: 18, borderWidth: 1.5 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  places: {
    flexShrink: 1,
    paddingHorizontal: 9,
    borderRadius: 12,
    borderWidth: 1,
    overflow: 'hidden',
    backgroundColor: 'rgba(10, 4, 22, 0.55)',
    fontSize: 12.5,
    lineHeight: 23,
    fontWeight: '800',
  },
  gold: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 12,
    backgroundColor: 'rgba(10, 4, 22, 0.5)',
  },
  goldText: { fontSize: 13.5, lineHeight: 19 },
  prizes: { flexDirection: 'row', gap: 7 },
  prize: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 2,
    paddingTop: 5,
    paddingBottom: 6,
    borderRadius: 13,
    backgroundColor: 'rgba(10, 4, 22, 0.45)',
  },
  stage: { height: 62, width: '100%', alignItems: 'center', justifyContent: 'center' },
  theme: {
    width: '88%',
    height: 56,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  expand: {
    position: 'absolute',
    right: 3,
    bottom: 3,
    width: 15,
    height: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  name: {
    maxWidth: '100%',
    color: '#f2ecff',
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '600',
    textAlign: 'center',
  },
  days: {
    paddingHorizontal: 5,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(139, 92, 246, 0.4)',
    color: hues.lilac[100],
    fontSize: 10,
    lineHeight: 15,
    fontWeight: '800',
  },
});
