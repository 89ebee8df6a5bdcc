/*
 * Lists decrees as cards, each with a progress bar and a button that claims the reward. A single
 * `useDeed` handle serves the whole list, so while one claim runs, the buttons of all cards are
 * disabled. `DecreeCard` keeps no state: it derives its look from the `DecreeProgress` that it is
 * given, so a claim becomes visible once new data comes in from above.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { VOUCHER_KEYS } from '@/features/store/refresh';
import { useDeed } from '@/hooks/use-deed';
import type { DecreeProgress } from '@/shared/wire/court';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { ProgressBar } from '@/ui/primitives/progress-bar';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { COURT_KEYS, claimCourtDecree } from '../api';
import { Heading } from '../parts/heading';
import { goldFill } from '../standing/looks';
import type { CourtStyles } from './court-styles';

interface DecreesProps {
  /**
   * Each entry needs a `decree` with an id, which serves as the React key and as the argument of
   * the claim. `RoyalCourtTab` filters out entries without one.
   */
  decrees: DecreeProgress[];
  styles: CourtStyles;
}

/** The court's tasks of the day. */
export function Decrees({ decrees, styles }: DecreesProps) {
  const { t } = useTranslation('vip');
  const claim = useDeed(claimCourtDecree, {
    // The honor points of a decree may unlock items or a voucher. The button stays busy until these queries have
    // loaded again, so a decree can't be claimed twice.
    changes: [COURT_KEYS.overview, COURT_KEYS.coronation(), ...VOUCHER_KEYS],
    // The reloaded decree shows whether it was claimed.
    failure: () => {},
  });
  return (
    <View>
      <Heading title={t('dailyDecreesHeading')} line={t('decreesSub')} />
      <View style={styles.list}>
        {decrees.map((progress) => (
          <DecreeCard
            key={progress.decree.id}
            progress={progress}
            busy={claim.busy}
            onClaim={() => claim.run(progress.decree.id)}
            styles={styles}
          />
        ))}
      </View>
    </View>
  );
}

interface DecreeCardProps {
  progress: DecreeProgress;
  busy: boolean;
  /**
   * Takes no argument, because the list has already bound the id of this card's decree.
   */
  onClaim: () => void;
  styles: CourtStyles;
}

function DecreeCard({ progress, busy, onClaim, styles }: DecreeCardProps) {
  const { t } = useTranslation('vip');
  // A missing `currentCount` counts as 0, so the label reads "0/5" and the bar gets a number. A
  // count of 3 out of 5 fills the bar to 0.6; with a `targetCount` of 0, the division is skipped
  // and the bar stays empty.
  const { decree, currentCount = 0, targetCount, isCompleted, isClaimed } = progress;
  // Relies on the flags and never compares the counts: an entry at 5/5 without `isCompleted` still
  // shows "5/5" and can't be pressed. A claimed decree is usually completed too, so the label
  // below tests `isClaimed` first.
  const isReady = isCompleted && !isClaimed;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <View style={styles.disc}>
          <Icon name="document-text" size={20} color={colors.accent.gold} />
        </View>
        <View style={styles.grow}>
          <Text style={styles.title}>{decree.title}</Text>
          <Text style={styles.text}>{decree.description}</Text>
          <View style={styles.badges}>
            <Text style={[styles.badge, styles.honorBadge]}>{`+${decree.honorPoints} Honors`}</Text>
            {decree.cosmeticReward && (
              <Text style={[styles.badge, styles.trialBadge]}>
                {`${decree.cosmeticReward.durationDays}d Trial`}
              </Text>
            )}
          </View>
        </View>
        <Pressable
          disabled={!isReady || busy}
          disabledOpacity={1}
          onPress={isReady ? onClaim : undefined}
          style={[styles.pill, isReady && goldFill]}
        >
          <Text numberOfLines={1} style={[styles.pillText, isReady && styles.ink]}>
            {isClaimed ? t('claimed') : isCompleted ? t('claim') : `${currentCount}/${targetCount}`}
          </Text>
        </Pressable>
      </View>
      <ProgressBar
        label={decree.title}
        progress={targetCount > 0 ? currentCount / targetCount : 0}
        color={colors.accent.gold}
        trackColor="rgba(0, 0, 0, 0.4)"
        height={7}
      />
    </View>
  );
}
