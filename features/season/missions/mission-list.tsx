/*
 * Lays out the missions of a season below a short introduction, in one section for daily missions
 * and one for the whole season. The list arrives complete and is split here by type; each mission
 * is then drawn by its own card. Nothing is loaded or changed here.
 */
import { StyleSheet, View } from 'react-native';
import type { SeasonQuest } from '@/shared/wire/season';
import { Icon, type IconName } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { QuestItemCard } from './quest-item-card';

/**
 * `color` tints the icon and the title only; the badge keeps neutral colours. `badge` is finished
 * text that is shown as it is.
 */
interface SectionProps {
  icon: IconName;
  color: string;
  title: string;
  badgeIcon: IconName;
  badge: string;
  quests: SeasonQuest[];
}

/**
 * The heading and the badge appear even if there are no quests, so an empty section keeps its
 * place. Quest ids have to be unique within a section, as they are the keys of the cards.
 */
const Section = ({ icon, color, title, badgeIcon, badge, quests }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.head}>
      <Icon name={icon} size={18} color={color} />
      <Text accessibilityRole="header" style={[styles.title, { color }]}>
        {title}
      </Text>
      <View style={styles.badge}>
        <Icon name={badgeIcon} size={12} color="#d6d0ea" />
        <Text style={styles.badgeText}>{badge}</Text>
      </View>
    </View>
    {quests.map((quest) => (
      <QuestItemCard key={quest.id} quest={quest} />
    ))}
  </View>
);

/** The season's missions, which the backend calls quests. */
export function MissionList({ quests }: { quests: SeasonQuest[] }) {
  // Keeps the order of the incoming list and compares the type exactly. From a daily, a season and
  // another daily quest, the first section gets the two daily ones and the second gets one. A
  // quest of a type other than 'daily' or 'season' appears in neither section.
  const ofType = (type: string) => quests.filter((quest) => quest.type === type);
  return (
    <View style={styles.list}>
      <View style={styles.summary}>
        <Icon name="sparkles" size={28} color={hues.gold.pure} />
        <View style={styles.words}>
          <Text style={styles.lead}>SEASON XP MISSIONS</Text>
          <Text style={styles.line}>Complete missions to level up your pass & claim exclusive rewards</Text>
        </View>
      </View>
      <Section
        icon="flash"
        color="#00f0ff"
        title="DAILY MISSIONS"
        badgeIcon="time-outline"
        badge="Resets 00:00 IST"
        quests={ofType('daily')}
      />
      <Section
        icon="trophy"
        color={hues.gold.pure}
        title="SEASON MILESTONES"
        badgeIcon="calendar-outline"
        badge="All Season"
        quests={ofType('season')}
      />
    </View>
  );
}

/**
 * `gradient` returns style properties, which is why it is spread into `summary` instead of being
 * set as a colour. In `head`, the title takes the free width and so pushes the badge to the end of
 * the line.
 */
const styles = StyleSheet.create({
  list: { gap: 20 },
  summary: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 215, 0, 0.4)',
    ...gradient(across(['rgba(106, 36, 160, 0.85)', 'rgba(18, 60, 110, 0.85)'])),
  },
  words: { flex: 1 },
  lead: { color: hues.white, fontFamily: fonts.displayExtraBold, fontSize: 16, lineHeight: 23 },
  line: { color: '#d6d0ea', fontSize: 12, lineHeight: 17 },
  section: { gap: 10 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 15, lineHeight: 22, letterSpacing: 0.5 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 11,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  badgeText: { color: '#d6d0ea', fontSize: 11, lineHeight: 15, fontWeight: '700' },
});
