/*
 * Draws two cards from parts of the court overview: the honor points with their milestones, and
 * the streak of months with its heirlooms. Neither component fetches or stores anything, and
 * `RoyalCourtTab` renders each one only if its part of the overview is present. Whether a step is
 * unlocked comes from the data and is not worked out here from the points or months.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { listOf } from '@/lib/api/json';
import type { CourtOverview } from '@/shared/wire/court';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import type { CourtStyles } from './court-styles';

/**
 * For the lock icons in both cards.
 */
const GREY = hues.lilac[700];

interface HonorsProps {
  /**
   * The overview may lack this part. `NonNullable` moves the check to the caller, so the component
   * can destructure it at once.
   */
  honors: NonNullable<CourtOverview['honors']>;
  styles: CourtStyles;
}

/** The honor points that the user has earned with decrees this month, and what they unlock. */
export function Honors({ honors: { points, period, milestones }, styles }: HonorsProps) {
  // `milestone` is the React key of its badge, so it has to be unique within the list. With 120
  // points, a milestone at 100 still shows a lock as long as its `isUnlocked` is false.
  const { t } = useTranslation('vip');
  return (
    <View>
      <Heading title={t('courtHonorsHeading')} line={t('honorsSub')} />
      <View style={styles.card}>
        <View style={styles.row}>
          <View style={styles.grow}>
            <Text style={styles.points}>{`${points} ${t('honors')}`}</Text>
            <Text style={styles.text}>{`${t('period')}: ${period}`}</Text>
          </View>
          <View style={styles.disc}>
            <Icon name="medal" size={22} color={colors.accent.gold} />
          </View>
        </View>
        <View style={styles.badges}>
          {listOf(milestones).map(({ milestone, requiredHonorPoints, name, isUnlocked }) => (
            <View key={milestone} style={[styles.milestone, isUnlocked && styles.unlocked]}>
              <Icon
                name={isUnlocked ? 'checkmark-circle' : 'lock-closed'}
                size={14}
                color={isUnlocked ? hues.green[400] : GREY}
              />
              <Text style={styles.milestoneText}>{`${requiredHonorPoints} pts: ${name}`}</Text>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}

interface SeniorityProps {
  /**
   * Must be present here too, as it is destructured in the parameter list.
   */
  seniority: NonNullable<CourtOverview['seniority']>;
  styles: CourtStyles;
}

/** For how many months in a row the user has held a patent, and the heirlooms that this unlocks. */
export function Seniority({ seniority: { months = 0, isPaused, milestones }, styles }: SeniorityProps) {
  // A missing `months` counts as 0, and i18next uses `count` to choose the plural form. The
  // `months` of a milestone is renamed to `after`, so that it doesn't hide the streak's own
  // number; it is also the React key and must not repeat. A pause changes the badge and adds a
  // notice, but the heirlooms keep their look, which depends on their own `isUnlocked`.
  const { t } = useTranslation('vip');
  return (
    <View>
      <Heading title={t('seniorityTimeline')} line={t('senioritySub')} />
      <View style={styles.card}>
        <View style={[styles.row, styles.between]}>
          <Text style={[styles.title, styles.grow]}>{t('monthsStreak', { count: months })}</Text>
          <Text style={[styles.badge, isPaused ? styles.bad : styles.good]}>
            {t(isPaused ? 'streakPaused' : 'streakActive')}
          </Text>
        </View>
        {isPaused && <Text style={styles.notice}>{t('pausedNotice')}</Text>}
        <View style={styles.heirlooms}>
          {listOf(milestones).map(({ months: after, isUnlocked, items }) => (
            <View key={after} style={styles.heirloomCell}>
              <View style={[styles.heirloom, isUnlocked && styles.earned]}>
                <View style={[styles.row, styles.between]}>
                  <Text style={styles.title}>{`${after} ${t('months')}`}</Text>
                  <Icon
                    name={isUnlocked ? 'gift' : 'lock-closed'}
                    size={15}
                    color={isUnlocked ? colors.accent.gold : GREY}
                  />
                </View>
                {listOf(items).map(({ assetKey, name }) => (
                  <Text key={assetKey} numberOfLines={1} style={styles.text}>{`• ${name}`}</Text>
                ))}
              </View>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
}
