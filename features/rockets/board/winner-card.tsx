/*
 * Draws one place in a launch ranking, with the person, their gains and, for the top three, a tile
 * for each cosmetic prize. The rank is looked up in MEDALS first, and that result decides the
 * layout and whether prizes are gathered at all. Each prize slot is then matched with its number
 * of days and turned into a picture plus a preview item. A tap on a tile completes that item with
 * a description and hands it to the parent, which does the showing.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CosmeticPreviewItem } from '@/features/cosmetics/cosmetic-preview-modal';
import { listOf } from '@/lib/api/json';
import type { RocketPrize } from '@/shared/wire/room-activity';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Avatar } from '@/ui/identity/avatar';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ExpIcon, type RocketTierCosmetics, rocketCosmeticAssets } from '../rocket-rewards';
import { formatRewardAmount, type RocketBoardEntry } from './board-rules';
import { Coins } from './coins';
import { MEDALS, Medal } from './rank-marks';

/**
 * Pairs what the tile draws with what the preview receives, so both come from the same branch of
 * prizeOf.
 */
interface Prize {
  label: string;
  /** Name for screen readers, such as "avatar frame". */
  thing: string;
  art: ReactNode;
  /**
   * Carries no description yet; the tile's press handler adds it, since that text needs the
   * winner's name and the days.
   */
  item: CosmeticPreviewItem;
}

/**
 * Turns a slot into its texts, picture and preview item. Frame and bubble titles start with the
 * tier name, so a tier called "Nova" gives "Nova Frame", while a ride is titled with its own name.
 * Pictures in the tiles are drawn with animation off.
 */
function prizeOf(slot: RocketPrize, tierName: string, cosmetics: RocketTierCosmetics): Prize {
  const { frameUrl, bubbleId, ride } = cosmetics;
  if (slot === 'frame')
    return {
      label: 'Frame',
      thing: 'avatar frame',
      art: <AssetImage uri={frameUrl} width={42} height={42} animated={false} />,
      item: { type: 'frame', title: `${tierName} Frame`, assetUrl: frameUrl },
    };
  // The preview item carries the bubble's id in assetUrl, the same id that ChatBubble takes here.
  if (slot === 'bubble')
    return {
      label: 'Bubble',
      thing: 'chat bubble',
      art: (
        <ChatBubble bubble={bubbleId} animated={false} style={styles.bubble}>
          {(textStyle) => <Text style={[textStyle, styles.bubbleText]}>🚀 Hi</Text>}
        </ChatBubble>
      ),
      item: { type: 'bubble', title: `${tierName} Bubble`, assetUrl: bubbleId },
    };
  // Every slot other than frame and bubble ends here, so a new kind of prize needs its own branch
  // above. The tile uses the ride's icon, while the preview gets the animation as well.
  return {
    label: 'Ride',
    thing: 'ride',
    art: <AssetImage uri={ride.icon} width={56} height={42} animated={false} />,
    item: { type: 'ride', title: ride.name, assetUrl: ride.anim, iconUrl: ride.icon },
  };
}

/**
 * Sets the order of the tiles, whatever the order of the entry's reward items. A slot not listed
 * here is never shown.
 */
const SLOTS: RocketPrize[] = ['frame', 'bubble', 'ride'];

/**
 * The avatar and name belong to the winner on the card, not to the viewer who taps.
 */
export type ShowPreview = (
  item: CosmeticPreviewItem,
  avatarUrl: string | null | undefined,
  name: string,
) => void;

interface WinnerCardProps {
  entry: RocketBoardEntry;
  /**
   * Selects the cosmetic assets, whereas the tier name is used only in preview titles.
   */
  tierNum: number;
  tierName: string;
  /**
   * Keep this function stable between renders; a new one each time would defeat the memo and
   * redraw every card.
   */
  onPreview: ShowPreview;
}

/** One place in the ranking of a launch, with its prizes. */
export const WinnerCard = memo(function WinnerCard({ entry, tierNum, tierName, onPreview }: WinnerCardProps) {
  const { rank, userId, userName, avatarUrl, coinsSpent = 0 } = entry;
  // Undefined from rank 4 on. Such a card gets a plain "#4", a smaller avatar and no coloured
  // border, and it shows no prizes even if its entry lists some.
  const medal = MEDALS[rank - 1];
  const cosmetics = rocketCosmeticAssets(tierNum);
  const prizes = medal
    ? SLOTS.flatMap((slot) => {
        // The first item for the slot counts. A slot without an item, or an item without days,
        // becomes 0 and is dropped by the next line.
        const days = listOf(entry.rewardItems).find((item) => item.slot === slot)?.days ?? 0;
        // An empty array makes flatMap leave the slot out. With 7 days of frame and 0 of ride,
        // only "Frame · 7d" remains.
        return days > 0 ? [{ slot, days, ...prizeOf(slot, tierName, cosmetics) }] : [];
      })
    : [];
  // The avatar wears the tier's frame only when this entry actually includes one, so the picture
  // agrees with the tiles below.
  const hasFrame = prizes.some(({ slot }) => slot === 'frame');
  // Used in the preview and its description; an empty name falls back too, not just a missing one.
  const name = userName || 'Winner';
  return (
    <View style={[styles.card, medal && [styles.top, { borderColor: medal.color }]]}>
      <View style={styles.row}>
        {medal ? <Medal rank={rank} size={30} /> : <Text style={styles.rank}>{`#${rank}`}</Text>}
        <Avatar
          uri={avatarUrl}
          userId={userId}
          label={userName}
          frame={hasFrame ? cosmetics.frameUrl : undefined}
          size={medal ? 56 : 42}
        />
        <View style={styles.person}>
          <Text numberOfLines={1} style={styles.name}>
            {userName}
          </Text>
          {coinsSpent > 0 ? (
            <View style={styles.sent}>
              <Text style={styles.small}>Sent</Text>
              <Coins amount={coinsSpent} size={16} style={styles.small} />
            </View>
          ) : (
            <Text style={styles.small}>Room Member</Text>
          )}
        </View>
        <Gains entry={entry} />
      </View>
      {prizes.length > 0 && (
        <View style={styles.prizes}>
          {prizes.map(({ slot, days, label, thing, art, item }) => (
            <Pressable
              key={slot}
              accessibilityLabel={`Preview ${days} day ${thing}`}
              onPress={() => {
                // Gives "1 day" for 1 and "7 days" for 7.
                const description = `Awarded to ${name} for ${days} day${days === 1 ? '' : 's'}!`;
                // Copies the item rather than writing the description into it, because the same
                // object is reused by later taps until the card renders again.
                onPreview({ ...item, description }, avatarUrl, name);
              }}
              style={styles.prize}
            >
              <View style={styles.art}>{art}</View>
              <Text numberOfLines={1} style={styles.prizeText}>{`${label} · ${days}d`}</Text>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
});

/**
 * Shows the gold and, for the top three, the experience as separate lines. A zero experience line
 * is left out, so rank 2 with 500 gold and no experience shows just the gold and the caption.
 */
function Gains({ entry: { rank, coinsWon = 0, expWon, isSettled } }: { entry: RocketBoardEntry }) {
  if (coinsWon <= 0 && expWon <= 0) return <Text style={styles.small}>0 Gold</Text>;
  // The caption tells a forecast from a paid reward: isSettled selects both its word and its green
  // colour.
  return (
    <View style={styles.gains}>
      <View style={styles.gain}>
        <CurrencyIcon type="gold" amount={coinsWon} size={22} />
        <Text style={styles.gold}>{`+${formatRewardAmount(coinsWon)}`}</Text>
      </View>
      {rank <= 3 && expWon > 0 && (
        <View style={styles.gain}>
          <ExpIcon size={22} />
          <Text style={[styles.gold, styles.exp]}>{`+${formatRewardAmount(expWon)}`}</Text>
        </View>
      )}
      <Text style={[styles.caption, isSettled && styles.credited]}>
        {isSettled ? 'Credited' : 'Projected'}
      </Text>
    </View>
  );
}

/**
 * The art box has a fixed height of 44 to hold the pictures, which are 42 high, and the bubble
 * alike, so the labels below them line up across the tiles.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.07)',
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  top: { paddingTop: 16, backgroundColor: 'rgba(255, 211, 78, 0.08)' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rank: { width: 30, fontSize: 13, fontWeight: '800', color: '#a99ac9', textAlign: 'center' },
  person: { flex: 1, gap: 2, marginStart: 6 },
  name: { fontSize: 14, fontWeight: '700', color: hues.white },
  sent: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  small: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  gains: { alignItems: 'flex-end', gap: 2 },
  gain: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  gold: { fontSize: 15, lineHeight: 20, fontWeight: '900', color: hues.gold[400] },
  exp: { color: '#7dffca' },
  caption: { fontSize: 10.5, lineHeight: 14, fontWeight: '600', color: hues.lilac[600] },
  credited: { color: hues.green[400] },
  prizes: { flexDirection: 'row', gap: 8 },
  prize: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 4,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(10, 3, 28, 0.45)',
  },
  art: { height: 44, alignItems: 'center', justifyContent: 'center' },
  prizeText: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: hues.lilac[100] },
  bubble: { minWidth: 54, paddingHorizontal: 10, paddingTop: 13, paddingBottom: 5 },
  bubbleText: { fontSize: 10, lineHeight: 14, fontWeight: '900' },
});
