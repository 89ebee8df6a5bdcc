// Reports by users that nobody has dealt with yet.

import { useQuery } from '@tanstack/react-query';
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDay } from '@/lib/formatters';
import type { ContentReport } from '@/shared/wire/admin';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { listReports, resolveReport } from '../api';
import { ADMIN_KEYS } from '../keys';
import { whoIs } from '../person';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { PersonLink } from '../sections/person-link';
import { askFirst, useAction } from '../use-action';

/**
 * The same key as the query in `ReportsSection`, so the action names the list that a decision
 * changes. The two must stay equal.
 */
const CHANGES = { changes: [ADMIN_KEYS.reports] };

/**
 * Loads the open reports and shows a row for each. Both buttons go through `ask`, which confirms
 * first and then passes the report's id and the outcome to `resolveReport`. One action serves the
 * whole list, so while a decision is being saved, the buttons of every row are busy.
 */
export function ReportsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ADMIN_KEYS.reports, queryFn: () => listReports('open') });
  const close = useAction(resolveReport, CHANGES);
  // The translated word is used twice, to begin the question and as the label of the confirming
  // button. A report without a reason is quoted as "—", so the message then reads: "—" leaves the
  // queue for good.
  const ask = ({ _id, reason }: ContentReport, outcome: 'resolved' | 'dismissed') => {
    const word = t(outcome === 'resolved' ? 'resolve' : 'dismiss');
    askFirst(`${word} this report?`, `"${reason || '—'}" leaves the queue for good.`, word, () =>
      close.run(_id, outcome),
    );
  };
  // `data` is undefined until a load has succeeded.
  const reports = list.data ?? [];
  return (
    <Section
      icon="flag"
      color="#ff7b7b"
      title={t('contentReportsQueue')}
      load={list}
      empty={reports.length === 0 && t('noOpenReports')}
    >
      {reports.map((report) => {
        // Fields may be missing. Type "user" with id "abc123456789" gives the title "Target: USER
        // (456789)", and a report with neither gives "Target: UNKNOWN (—)".
        const { _id, targetType, targetId, target, words, pictures, reporter, reason, createdAt } = report;
        // The account to link to. `targetId` is an account id only if the target is a user; for
        // other types it would lead to the wrong place, so without `target.userId` the result is
        // false and no link is rendered.
        const personId = target?.userId ?? (targetType === 'user' && targetId);
        return (
          <Row
            key={_id}
            title={`Target: ${targetType?.toUpperCase() || 'UNKNOWN'} (${targetId?.slice(-6) || '—'})`}
            facts={[
              `Reason: ${reason || '—'}`,
              `Reported: ${createdAt ? formatDay(createdAt) : '—'}`,
              reporter && `By ${whoIs(reporter.userId ?? '—', reporter)}`,
            ]}
            actions={
              <>
                <Pill
                  label={t('resolve')}
                  tone="good"
                  busy={close.busy}
                  onPress={() => ask(report, 'resolved')}
                />
                <Pill
                  label={t('dismiss')}
                  tone="danger"
                  busy={close.busy}
                  onPress={() => ask(report, 'dismissed')}
                />
              </>
            }
          >
            {!!words && (
              <Text selectable style={styles.words}>
                {words}
              </Text>
            )}
            {!!pictures?.length && (
              <View style={styles.pictures}>
                {pictures.map((uri) => (
                  <Image
                    key={uri}
                    accessibilityLabel="Reported picture"
                    source={{ uri }}
                    style={styles.picture}
                  />
                ))}
              </View>
            )}
            {personId && <PersonLink userId={personId} person={target} />}
          </Row>
        );
      })}
    </Section>
  );
}

/**
 * Pictures have a fixed size because an image loaded from a URI has no size of its own in the
 * layout. `overflow` clips the background of the quoted words to the rounded corners.
 */
const styles = StyleSheet.create({
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  picture: { width: 104, height: 104, borderRadius: 12 },
  words: {
    padding: 10,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
    color: hues.white,
    fontSize: 13.5,
    lineHeight: 19,
  },
});
