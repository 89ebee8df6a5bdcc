/*
 * Lists the officials of a country with a few figures about each, and lets the user withdraw their
 * role. Revoking is handled here: the button opens a question, and its confirmation runs a deed
 * that assigns an empty role. The dossier, the recruits and the change of tier are left to the
 * parent's openers. The rows come from one query, and the only other state is which revocations
 * are under way.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import { askFirst } from '@/features/admin/use-action';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { formatDay } from '@/lib/formatters';
import type { RegionalOfficial } from '@/shared/wire/power-console';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { assignRegionalRole } from '../api';
import { Banner, ConsoleList, type TabProps } from '../parts/console-list';
import { Person, RowButtons } from '../parts/person';
import { CONSOLE_KEY, staffQuery } from '../queries';
import { citizenFrom } from '../region';

export function StaffTab({ country, region, open }: TabProps) {
  // There is no separate call for revoking: assigning null as the role takes it away.
  const revoke = useDeed(({ _id }: RegionalOfficial) => assignRegionalRole(_id, null), {
    // run gets the whole official, but the work is tracked by id. That is why isBusy(_id) below
    // dims the button of one row and not of all.
    each: ({ _id }) => _id,
    changes: [CONSOLE_KEY],
    failure: ['Error', 'Failed to revoke role'],
    onDone: () => AppAlert.alert('Success', 'Official role revoked'),
  });
  const askToRevoke = (official: RegionalOfficial) => {
    // `||` also skips empty strings: with displayName "" and username "sam_7" the question names
    // sam_7.
    const name = official.displayName || official.username || 'this official';
    // The role is untouched until the question is confirmed, because run is only called from this
    // callback.
    askFirst(
      'Revoke Official Role',
      `Are you sure you want to revoke official tier from ${name}? They will become a regular citizen.`,
      'Revoke',
      () => revoke.run(official),
    );
  };
  return (
    <ConsoleList
      rows={useQuery(staffQuery(country))}
      keyOf={({ _id }) => _id}
      header={
        <Banner
          icon="information-circle"
          color={hues.blue[400]}
          text={`Officials in ${region} under your supervision. You can inspect their activity, adjust their role, or revoke their appointment.`}
        />
      }
      empty={{
        icon: 'shield',
        title: 'No Lower Officials In Region',
        text: 'Promote citizens to Trial, Helper, or Organizer from the Citizens tab',
      }}
      draw={(official) => {
        // The counts fall back to 0 when they are undefined. joinedAt gets no default, so that its
        // absence can be shown as "Recent" instead of a made-up day.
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
                {
                  label: 'Dossier',
                  icon: 'document-text',
                  color: hues.blue[400],
                  onPress: () => open.dossier(_id),
                },
                {
                  label: 'Recruits',
                  icon: 'person-add',
                  color: hues.emerald[400],
                  onPress: () => open.recruits(_id),
                },
                {
                  label: 'Change Tier',
                  icon: 'shield',
                  color: hues.amber[400],
                  // The role opener expects a citizen, so one is built from the official. The
                  // country comes after the spread and thus replaces one that the official may
                  // carry. It is the country selected in the console, or "IN" while there is none.
                  onPress: () => open.role(citizenFrom(_id, { ...official, country: country ?? 'IN' })),
                },
                {
                  label: 'Revoke Role',
                  icon: 'person-remove',
                  color: hues.red[400],
                  isDimmed: revoke.isBusy(_id),
                  onPress: () => askToRevoke(official),
                },
              ]}
            />
          </>
        );
      }}
    />
  );
}

/**
 * The value is a string, since one of the three figures is a date and not a number. Without isBad
 * the style array holds undefined, which React Native ignores. The warnings turn red from 1
 * upwards.
 */
const Figure = ({ value, label, isBad }: { value: string; label: string; isBad?: boolean }) => (
  <View style={styles.figure}>
    <Text numberOfLines={1} style={[styles.value, isBad && styles.bad]}>
      {value}
    </Text>
    <Text style={styles.label}>{label}</Text>
  </View>
);

/**
 * `flex: 1` gives the three figures equal widths, whatever their text, so they line up from card
 * to card.
 */
const styles = StyleSheet.create({
  figures: { flexDirection: 'row', gap: 6 },
  figure: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 5,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  value: { color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '800' },
  bad: { color: hues.red[400] },
  label: { color: colors.text.faint, fontSize: 10.5, lineHeight: 15 },
});
