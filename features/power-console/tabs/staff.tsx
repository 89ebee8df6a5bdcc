import { StyleSheet, View } from 'react-native';
import { formatDay } from '@/lib/formatters';
import type { RegionalOfficial } from '@/shared/wire/power-console';
import { Text } from '@/ui/text';
import { Banner, ConsoleList } from '../parts/console-list';
import { Person, RowButtons } from '../parts/person';
import type { TabListProps } from './citizens';

interface StaffTabProps extends TabListProps {
  staff: RegionalOfficial[];
  region: string;
  onDossier: (userId: string) => void;
  onRecruits: (userId: string) => void;
  onTier: (official: RegionalOfficial) => void;
  onRevoke: (official: RegionalOfficial) => void;
}

export function StaffTab({ staff, region, onDossier, onRecruits, onTier, onRevoke, ...list }: StaffTabProps) {
  return (
    <ConsoleList
      {...list}
      rows={staff}
      keyOf={({ _id }) => _id}
      header={
        <Banner
          icon="information-circle"
          color="#60a5fa"
          text={`Officials in ${region} under your supervision. You can inspect their activity, adjust their role, or revoke their appointment.`}
        />
      }
      empty={{
        icon: 'shield',
        title: 'No Lower Officials In Region',
        text: 'Promote citizens to Trial, Helper, or Organizer from the Citizens tab',
      }}
      draw={(official) => {
        const { _id, moderationActionsCount = 0, warningsCount = 0, joinedAt } = official;
        return (
          <>
            <Person person={official} tier="OFFICIAL" hideVip />
            <View style={styles.figures}>
              <Figure value={String(moderationActionsCount)} label="Moderations" />
              <Figure value={String(warningsCount)} label="Warnings" isBad={warningsCount > 0} />
              <Figure value={joinedAt ? formatDay(joinedAt) : 'Recent'} label="Appointed" />
            </View>
            <RowButtons
              buttons={[
                { label: 'Dossier', icon: 'document-text', color: '#60a5fa', onPress: () => onDossier(_id) },
                { label: 'Recruits', icon: 'person-add', color: '#34d399', onPress: () => onRecruits(_id) },
                { label: 'Change Tier', icon: 'shield', color: '#fbbf24', onPress: () => onTier(official) },
                {
                  label: 'Revoke Role',
                  icon: 'person-remove',
                  color: '#f87171',
                  onPress: () => onRevoke(official),
                },
              ]}
            />
          </>
        );
      }}
    />
  );
}

const Figure = ({ value, label, isBad }: { value: string; label: string; isBad?: boolean }) => (
  <View style={styles.figure}>
    <Text numberOfLines={1} style={[styles.value, isBad && styles.bad]}>
      {value}
    </Text>
    <Text style={styles.label}>{label}</Text>
  </View>
);

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', gap: 6 },
  figure: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 5,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  value: { color: '#ffffff', fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  bad: { color: '#f87171' },
  label: { color: '#8f82ad', fontSize: 10.5, lineHeight: 15 },
});
