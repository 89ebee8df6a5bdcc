// What people have reported, until somebody has looked at it.
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { formatDay } from '@/lib/formatters';
import type { ContentReport } from '@/shared/wire/admin';
import { listReports, resolveReport } from '../api';
import { Pill, Row } from '../rows';
import { Section } from '../section';
import { PersonLink } from '../sections/person-link';
import { askFirst, useAction } from '../use-action';

const CHANGES = { changes: [['admin-reports']] };

export function ReportsSection() {
  const { t } = useTranslation('admin');
  const list = useQuery({ queryKey: ['admin-reports'], queryFn: () => listReports('open') });
  const close = useAction(resolveReport, CHANGES);
  const ask = ({ _id, reason }: ContentReport, outcome: 'resolved' | 'dismissed') => {
    const word = t(outcome === 'resolved' ? 'resolve' : 'dismiss');
    askFirst(`${word} this report?`, `"${reason || '—'}" leaves the queue for good.`, word, () =>
      close.run(_id, outcome),
    );
  };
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
        const { _id, targetType, targetId, target, reason, createdAt } = report;
        return (
          <Row
            key={_id}
            title={`Target: ${targetType?.toUpperCase() || 'UNKNOWN'} (${targetId?.slice(-6) || '—'})`}
            facts={[`Reason: ${reason || '—'}`, `Reported: ${createdAt ? formatDay(createdAt) : '—'}`]}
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
            {targetType === 'user' && targetId && <PersonLink userId={targetId} person={target} />}
          </Row>
        );
      })}
    </Section>
  );
}
