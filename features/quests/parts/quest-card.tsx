/*
 * Draws one quest with its rewards, its progress and, at the bottom right, either a claim button
 * or the state of a medal. `completed` and `claimed` together decide the look: in progress, ready
 * to claim, or claimed and dimmed. The card keeps no state and sends no requests. Claims, item
 * previews and medal taps go to the parent through callbacks, and the results come back as new
 * props.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import { STORE_RIDE_ICON_MAP } from '@/shared/ride-art';
import type { QuestItem } from '@/shared/wire/quests';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { ChatBubble } from '@/ui/identity/chat-bubble';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { AssetImage } from '@/ui/media/asset-image';
import { Pressable } from '@/ui/pressable';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { type QuestView, shortCount } from '../quest-view';

interface QuestCardProps {
  quest: QuestView;
  /**
   * Used only when the reward is an avatar frame, which is previewed on this picture.
   */
  avatarUrl?: string | null;
  /** A claim is running, for this quest or another one. */
  isBusy: boolean;
  /**
   * Called only for a quest that is completed and not yet claimed, and only while no claim is
   * running, because the button is disabled otherwise.
   */
  onClaim: (quest: QuestView) => void;
  /**
   * Gets the reward item alone, not the quest. Only the thumbnail calls it; the small tag with the
   * item's name can't be pressed.
   */
  onPreview: (item: QuestItem) => void;
  /**
   * Called from the medal tag, whether or not the medal has been earned.
   */
  onMedal: (quest: QuestView) => void;
}

/**
 * `memo` skips a render while every prop is the same object or value as before. That helps only if
 * the parent passes stable callbacks and keeps unchanged quests; an inline arrow function would
 * make every card render each time.
 */
export const QuestCard = memo(function QuestCard(props: QuestCardProps) {
  const { quest, avatarUrl, onPreview, onMedal } = props;
  const { t } = useTranslation('events');
  const { completed, claimed, rewardItem: item, isMedal, target } = quest;
  // True only between finishing and claiming. It gives the card its gold look, while a claimed
  // card is dimmed instead, so the two styles can't meet.
  const isReady = completed && !claimed;
  // A medal takes the place of the coin tag, so a medal quest shows no coins even if it has some;
  // the item tag is independent of both. The coins are compared with `> 0` because a bare 0 would
  // be rendered as text outside a `Text`, which React Native doesn't allow. The bar gets a share
  // of at most 1: 3 of 4 gives 0.75, and 15 of 10 gives 1, while the count beside it still shows
  // the real progress.
  return (
    <View testID={quest.id} style={[styles.card, isReady && styles.ready, claimed && styles.claimed]}>
      <View style={styles.top}>
        <View style={[styles.icon, isReady && styles.readyIcon]}>
          <Text style={styles.emoji}>{quest.icon}</Text>
        </View>
        <View style={styles.words}>
          <Text style={styles.title}>{quest.title}</Text>
          <Text style={styles.description}>{quest.description}</Text>
          <View style={styles.tags}>
            {isMedal ? (
              <Pressable onPress={() => onMedal(quest)} style={[styles.tag, styles.medalTag]}>
                <Icon name="medal" size={12} color="#e9c4ff" />
                <Text style={[styles.tagText, styles.medalText]}>
                  {completed ? 'Auto-claimed Medal' : 'Profile Medal'}
                </Text>
              </Pressable>
            ) : (
              quest.rewardCoins > 0 && (
                <View style={[styles.tag, styles.goldTag]}>
                  <CurrencyIcon type="gold" amount={quest.rewardCoins} size={14} />
                  <Text style={[styles.tagText, styles.goldText]}>
                    {`+${formatNumber(quest.rewardCoins)} Gold`}
                  </Text>
                </View>
              )
            )}
            {item && (
              <View style={[styles.tag, styles.itemTag]}>
                <Text style={[styles.tagText, styles.itemText]}>{`${item.durationDays}d ${item.name}`}</Text>
              </View>
            )}
          </View>
        </View>
        {item && (
          <Pressable accessibilityLabel={item.name} onPress={() => onPreview(item)} style={styles.thumbnail}>
            <View style={styles.stage}>
              <Thumbnail item={item} avatarUrl={avatarUrl} />
            </View>
            <Text numberOfLines={1} style={styles.trial}>{`${item.durationDays}d trial`}</Text>
          </Pressable>
        )}
      </View>
      <View style={styles.bottom}>
        <View style={styles.progress}>
          <View style={styles.progressWords}>
            <Text style={styles.progressLabel}>{t('progress')}</Text>
            <Text
              style={styles.progressCount}
            >{`${shortCount(quest.progress)} / ${shortCount(target)}`}</Text>
          </View>
          <ProgressBar
            label={quest.title}
            progress={Math.min(1, quest.progress / target)}
            color={completed ? colors.status.success : colors.accent.gold}
            trackColor="rgba(255, 255, 255, 0.1)"
            height={9}
          />
        </View>
        {isMedal ? <MedalState isDone={completed} /> : <ClaimButton {...props} />}
      </View>
    </View>
  );
});

/**
 * Draws the reward by its category, because `assetKey` is used differently in each: as the frame
 * around an avatar, as the skin of a chat bubble, or as a picture. Animations are off in all
 * three.
 */
function Thumbnail({
  item: { category, assetKey },
  avatarUrl,
}: {
  item: QuestItem;
  avatarUrl?: string | null;
}) {
  const { t } = useTranslation('common');
  if (category === 'frame')
    return <Avatar uri={avatarUrl} avatarFrame={assetKey} size={36} animated={false} />;
  // The bubble hands its text style to the child function. `styles.hi` comes after it, so its
  // smaller size wins.
  if (category === 'chat_bubble_skin')
    return (
      <ChatBubble bubble={assetKey} animated={false}>
        {(style) => <Text style={[style, styles.hi]}>{t('hi')}</Text>}
      </ChatBubble>
    );
  // Every other category ends here. A key found in the ride map becomes its icon, any other is
  // used as the picture's address itself, so a new category needs its own branch if its key isn't
  // loadable.
  const uri = STORE_RIDE_ICON_MAP[assetKey] ?? assetKey;
  return <AssetImage uri={uri} width={40} height={28} resizeMode="contain" animated={false} />;
}

/**
 * Takes the place of the claim button for medals. It is a plain view, as there is nothing to
 * press, but shares the `action` style so both kinds of card line up.
 */
function MedalState({ isDone }: { isDone: boolean }) {
  const { t } = useTranslation(['events', 'common']);
  return (
    <View style={[styles.action, isDone ? styles.doneAction : styles.waiting]}>
      <Icon
        name={isDone ? 'checkmark' : 'time-outline'}
        size={13}
        color={isDone ? colors.status.success : hues.lilac[700]}
      />
      <Text numberOfLines={1} style={[styles.actionText, isDone ? styles.doneText : styles.waitingText]}>
        {isDone ? t('events:autoClaimed') : t('common:inProgress')}
      </Text>
    </View>
  );
}

function ClaimButton({ quest, isBusy, onClaim }: QuestCardProps) {
  // Two namespaces are loaded, so each key names its own with a prefix.
  const { t } = useTranslation(['events', 'common']);
  const { completed, claimed } = quest;
  // Worked out by the same rule as in the card. Change both together, or a gold card could hold a
  // disabled button.
  const isReady = completed && !claimed;
  // The order of the checks gives three states: ready, claimed, and in progress for the rest.
  // `isBusy` covers claims for other quests too, so all ready buttons turn into spinners together,
  // while the others keep their text. The spoken label adds the quest's title only when ready, to
  // tell several claim buttons in a list apart.
  return (
    <Pressable
      accessibilityLabel={isReady ? `${t('events:claim')}: ${quest.title}` : undefined}
      disabled={!isReady || isBusy}
      onPress={() => onClaim(quest)}
      style={({ pressed }) => [
        styles.action,
        isReady ? styles.claim : claimed ? styles.doneAction : styles.waiting,
        pressed && styles.pressed,
      ]}
    >
      {isReady && isBusy ? (
        <ActivityIndicator size="small" color={hues.brown[700]} />
      ) : (
        <Text
          numberOfLines={1}
          style={[
            styles.actionText,
            isReady ? styles.claimText : claimed ? styles.doneText : styles.waitingText,
          ]}
        >
          {isReady ? t('events:claim') : claimed ? `✓ ${t('events:claimed')}` : t('common:inProgress')}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * State styles are listed after their base style and override it. `card` and `action` have a
 * border from the start, transparent on `action`, so a new state changes its colour without moving
 * the content. `minWidth` and `minHeight` on `action` keep the button from collapsing when the
 * spinner replaces its label. `words` takes the free width, which leaves the thumbnail its fixed
 * 74.
 */
const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 13,
    marginBottom: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(192, 132, 252, 0.2)',
    ...gradient(diagonal(['#2a1550', '#170a30'])),
  },
  ready: {
    borderColor: 'rgba(255, 200, 77, 0.75)',
    ...gradient(diagonal(['#4a3010', '#251238 60%', '#170a30'])),
    boxShadow: '0px 0px 18px rgba(255, 200, 77, 0.2)',
  },
  claimed: { opacity: 0.62 },
  top: { flexDirection: 'row', gap: 11 },
  icon: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(139, 92, 246, 0.22)',
  },
  readyIcon: { borderColor: 'rgba(255, 200, 77, 0.6)', backgroundColor: 'rgba(255, 200, 77, 0.18)' },
  emoji: { fontSize: 23, lineHeight: 30 },
  words: { flex: 1, gap: 2 },
  title: { color: hues.white, fontFamily: fonts.displayBold, fontSize: 15.5, lineHeight: 21 },
  description: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 5 },
  tag: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 8, borderRadius: 10 },
  tagText: { flexShrink: 1, fontSize: 11, lineHeight: 20, fontWeight: '800' },
  goldTag: { backgroundColor: 'rgba(255, 200, 77, 0.15)' },
  goldText: { color: hues.gold[500] },
  itemTag: { backgroundColor: 'rgba(61, 220, 132, 0.14)' },
  itemText: { color: '#7df0ae' },
  medalTag: { backgroundColor: 'rgba(192, 132, 252, 0.2)' },
  medalText: { color: '#e9c4ff' },
  thumbnail: {
    width: 74,
    alignItems: 'center',
    alignSelf: 'flex-start',
    paddingVertical: 5,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(10, 4, 22, 0.5)',
  },
  pressed: { opacity: 0.8 },
  stage: { height: 52, alignItems: 'center', justifyContent: 'center' },
  hi: { fontSize: 12, lineHeight: 16 },
  trial: { color: '#7df0ae', fontSize: 10, lineHeight: 14, fontWeight: '800' },
  bottom: { flexDirection: 'row', alignItems: 'flex-end', gap: 12 },
  progress: { flex: 1, gap: 5 },
  progressWords: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  progressLabel: { color: colors.text.faint, fontSize: 11, lineHeight: 15 },
  progressCount: { color: hues.lilac[100], fontSize: 11, lineHeight: 15, fontWeight: '800' },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 96,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'transparent',
  },
  actionText: { fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  claim: {
    ...gradient(diagonal([hues.gold[100], hues.gold[700], hues.amber[500]])),
    boxShadow: '0px 2px 12px rgba(255, 200, 77, 0.5)',
  },
  claimText: { color: hues.brown[700], fontSize: 14, lineHeight: 20, fontWeight: '900' },
  doneAction: { borderColor: 'rgba(61, 220, 132, 0.5)' },
  doneText: { color: colors.status.success },
  waiting: { backgroundColor: 'rgba(255, 255, 255, 0.07)' },
  waitingText: { color: hues.lilac[700] },
});
